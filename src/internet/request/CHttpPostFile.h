#pragma once

#include "internet/CHttpResult.h"

#include <QByteArray>
#include <QString>

class CHttpPostNotify;
class CInternetFile;

// One part of a posted body: a file, bytes under a file's name, or plain bytes.
class CHttpPostFile
{
public:
    // The header is sent unchanged before the part's bytes.
    static CHttpPostFile FromFile(const QString& localPath, const QString& sendName, const QByteArray& header);
    static CHttpPostFile FromData(const QByteArray& data, const QByteArray& header = {});

    bool IsFile() const { return !m_localPath.isEmpty(); }
    const QString& GetLocalPath() const { return m_localPath; }
    const QString& GetSendName() const { return m_sendName; }
    bool HasHeader() const { return !m_header.isEmpty(); }
    // Returns the length of the header plus the bytes. A file counts with the size that it had when it was added.
    qint64 GetLength() const { return m_header.size() + m_length; }

    // Writes exactly GetLength bytes or fails. Failures of the connection are thrown; those of the file are returned.
    CHttpResult Write(CHttpPostNotify& notify, CInternetFile& request) const;

private:
    CHttpResult WriteFile(CHttpPostNotify& notify, CInternetFile& request) const;

    QString m_localPath;
    QString m_sendName;
    QByteArray m_data;
    qint64 m_length = 0;
    QByteArray m_header;
};
