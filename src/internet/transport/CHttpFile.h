#pragma once

#include "internet/transport/CInternetFile.h"
#include "internet/transport/HttpTransfer.h"

// One HTTP request: headers first, then a way of sending, then the reply. It can be sent
// again, for example with credentials; the earlier reply is gone then.
class CHttpFile : public CInternetFile
{
public:
    enum class Info { ContentLength = 5, StatusCode = 19, RawHeaders = 22 };

    CHttpFile(CInternetConnection& connection, const QString& objectName, const HttpRequest& request)
        : CInternetFile(connection, objectName), m_request(request) {}

    // In milliseconds; 0 keeps what is set.
    void SetTimeouts(int connect, int silence);
    // One or more lines. Those whose name is there already are left out, and the result is
    // false then.
    bool AddHeaders(const QString& lines);
    // Sent along from the next sending on.
    void SetCredentials(const QString& user, const QString& password);

    // Without a body; returns when the reply's headers are there.
    void Send();
    // With a body of exactly that length, for Write. EndRequest waits for the reply's headers.
    void SendWithLength(qint64 bodyLength);
    void EndRequest();

    // False, and an empty text, for what the reply doesn't have.
    bool QueryText(Info info, QString& text) const;
    // The status code as a number; false when the reply has none.
    bool QueryStatus(int& status) const;

private:
    bool HasHeader(const QByteArray& name) const;

    HttpRequest m_request;
    QByteArray m_authorization;
};
