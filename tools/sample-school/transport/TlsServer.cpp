#include "sample-school/transport/TlsServer.h"

#include "sample-school/transport/Connection.h"

#include <memory>

TlsServer::TlsServer(const QSslConfiguration& tls, RequestHandler& handler) : m_tls(tls), m_handler(handler) {}

void TlsServer::incomingConnection(qintptr descriptor)
{
    auto socket = std::make_unique<QSslSocket>();
    if (!socket->setSocketDescriptor(descriptor))
        return;
    socket->setSslConfiguration(m_tls);
    // Without this option each small packet of the handshake would wait for an acknowledgement.
    socket->setSocketOption(QAbstractSocket::LowDelayOption, 1);
    QSslSocket* const accepted = socket.release();
    new Connection(accepted, m_handler, this);
    accepted->startServerEncryption();
}
