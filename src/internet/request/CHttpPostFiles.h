#pragma once

#include "internet/CHttp.h"
#include "internet/request/CHttpPostFile.h"

#include <vector>

// The parts that a request posts, in their order. They stay after sending, except for files that were packed into an
// archive.
class CHttpPostFiles
{
public:
    // A missing file isn't added.
    void AddFile(const QString& localPath, const QString& sendName);
    void AddFileData(const QByteArray& data, const QString& name);
    void AddData(const QByteArray& data);
    // Removes the first part with this path. An empty path removes the first part that isn't a file.
    void RemoveFile(const QString& localPath);
    void RemoveAll() { m_parts.clear(); }

    bool IsEmpty() const { return m_parts.empty(); }
    // True when some part has a header, which makes the body a multipart form.
    bool IsMultipart() const;
    static QByteArray GetBoundary();

    // Replaces the files by one archive at archivePath where the mode asks for it; data
    // parts stay beside it. On failure the parts stay as they were.
    CHttpResult Prepare(CHttp::SendMode mode, const QString& archivePath);
    // Returns the number of bytes that WriteBody will write.
    qint64 GetBodyLength() const;
    // Failures of the connection are thrown.
    CHttpResult WriteBody(CHttpPostNotify& notify, CInternetFile& request) const;
    // Takes the archive out of the list. Call this after the body was sent or given up.
    void Finish();

private:
    static QByteArray MakeHeader(const QString& name, const char* more);
    QByteArray GetClosingText() const;

    std::vector<CHttpPostFile> m_parts;
    QString m_archivePath;
};
