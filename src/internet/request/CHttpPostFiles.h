#pragma once

#include "internet/CHttp.h"
#include "internet/request/CHttpPostFile.h"

#include <vector>

// The parts that a request posts, in their order. They stay after sending, but for files
// that a send mode packed into one archive.
class CHttpPostFiles
{
public:
    // A missing file isn't added.
    void AddFile(const QString& localPath, const QString& sendName);
    void AddFileData(const QByteArray& data, const QString& name);
    void AddData(const QByteArray& data);
    // The first part of that path; an empty one names the first part that is no file.
    void RemoveFile(const QString& localPath);
    void RemoveAll() { m_parts.clear(); }

    bool IsEmpty() const { return m_parts.empty(); }
    // Whether a part has a header.
    bool IsMultipart() const;
    static QByteArray GetBoundary();

    // Replaces the files by one archive at archivePath where the mode asks for it; data
    // parts stay beside it. On failure the parts stay as they were.
    CHttpResult Prepare(CHttp::SendMode mode, const QString& archivePath);
    // What WriteBody will write.
    qint64 GetBodyLength() const;
    // Failures of the connection are thrown.
    CHttpResult WriteBody(CHttpPostNotify& notify, CInternetFile& request) const;
    // Once the body is through, or given up: the archive leaves the list.
    void Finish();

private:
    static QByteArray MakeHeader(const QString& name, const char* more);
    QByteArray GetClosingText() const;

    std::vector<CHttpPostFile> m_parts;
    QString m_archivePath;
};
