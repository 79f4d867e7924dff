#pragma once

#include <QString>

class CHttpSession;

// Names the server that a session's requests go to.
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
