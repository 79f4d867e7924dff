#pragma once

#include "internet/transport/CInternetConnection.h"

#include <memory>

class CHttpFile;

// A server that speaks HTTP, over TLS where a request's flags ask for it.
class CHttpConnection : public CInternetConnection
{
public:
    CHttpConnection(CHttpSession& session, const QString& server, quint16 port)
        : CInternetConnection(session, server), m_port(port)
    {
    }

    // True when a server is named. No connection is made before the first request.
    bool IsConnected() const { return !GetServer().isEmpty(); }

    // objectName is the path with its query, flags are those of RequestFlags. The
    // connection must outlive the request.
    std::unique_ptr<CHttpFile> CreateRequest(const QString& verb, const QString& objectName, unsigned flags);

private:
    quint16 m_port;
};
