#include "internet/transport/CHttpSession.h"

#include "internet/transport/CHttpConnection.h"
#include "internet/transport/CInternetException.h"
#include "internet/transport/InternetError.h"

CHttpSession::CHttpSession(const QByteArray& agent) : m_agent(agent)
{
    static const CURLcode isReady = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (isReady == CURLE_OK)
        m_handle.reset(curl_multi_init());
    if (!m_handle)
        ThrowError(InternetError::NotOpen);
}

std::unique_ptr<CHttpConnection> CHttpSession::Connect(const QString& server, quint16 port)
{
    auto connection = std::make_unique<CHttpConnection>(*this, server, port);
    if (!connection->IsConnected())
        ThrowError(InternetError::NotOpen);
    return connection;
}

void CHttpSession::ThrowError(int code, const QString& description)
{
    m_lastError = code;
    throw new CInternetException(GetContext(), code, description);
}
