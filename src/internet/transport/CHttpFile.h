#pragma once

#include "internet/transport/CInternetFile.h"
#include "internet/transport/HttpTransfer.h"

// One HTTP request: add headers, send it with or without a body, then read the reply. It can be sent again, for example
// with credentials, which drops the earlier reply.
class CHttpFile : public CInternetFile
{
public:
    enum class Info { ContentLength = 5, StatusCode = 19, RawHeaders = 22 };

    CHttpFile(CInternetConnection& connection, const QString& objectName, const HttpRequest& request)
        : CInternetFile(connection, objectName), m_request(request)
    {
    }

    // The times are in milliseconds; 0 keeps the present value.
    void SetTimeouts(int connect, int silence);
    // Adds one or more header lines. A line whose name is there already is left out, and the result is then false.
    bool AddHeaders(const QString& lines);
    // The credentials go with every later Send or SendWithLength.
    void SetCredentials(const QString& user, const QString& password);

    // Sends the request without a body, and returns when the reply's headers have arrived.
    void Send();
    // Starts a request whose body, of exactly this length, follows through Write. EndRequest then waits for the reply's
    // headers.
    void SendWithLength(qint64 bodyLength);
    void EndRequest();

    // Returns false and an empty text when the reply lacks that information.
    bool QueryText(Info info, QString& text) const;
    // Gives the HTTP status as a number. Returns false when the reply has none.
    bool QueryStatus(int& status) const;

private:
    bool HasHeader(const QByteArray& name) const;

    HttpRequest m_request;
    QByteArray m_authorization;
};
