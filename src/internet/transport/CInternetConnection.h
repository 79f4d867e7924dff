#pragma once

#include <QString>

class CHttpSession;

// A server as the session's requests know it.
class CInternetConnection
{
public:
    // The session must outlive the connection.
    CInternetConnection(CHttpSession& session, const QString& server) : m_session(session), m_server(server) {}

    CHttpSession& GetSession() const { return m_session; }
    const QString& GetServer() const { return m_server; }

private:
    CHttpSession& m_session;
    QString m_server;
};
