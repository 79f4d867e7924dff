#pragma once

#include "internet/transport/CInternetConnection.h"

#include <memory>

class HttpTransfer;

// Writes the body of one request and reads its reply. Failures are thrown as CInternetException.
class CInternetFile
{
public:
    enum class Mode { Read = 1, Write = 2, ReadWrite = 3 };

    // The connection must outlive this object.
    CInternetFile(CInternetConnection& connection, const QString& objectName, Mode mode = Mode::Read);
    ~CInternetFile();

    const QString& GetObjectName() const { return m_objectName; }

    // Returns the number of bytes read, which is 0 at the end of the reply.
    int Read(void* buffer, int count);
    // Writes all the bytes or throws.
    void Write(const void* bytes, qint64 count);
    void Close();

protected:
    CHttpSession& GetSession() const { return m_connection.GetSession(); }
    // Throws when nothing was sent yet.
    HttpTransfer& GetTransfer() const;
    void SetTransfer(std::unique_ptr<HttpTransfer> transfer);

private:
    CInternetConnection& m_connection;
    QString m_objectName;
    Mode m_mode;
    std::unique_ptr<HttpTransfer> m_transfer;
};
