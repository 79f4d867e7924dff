#pragma once

#include "sample-school/transport/RequestHandler.h"

#include <QSslConfiguration>
#include <QTcpServer>

// Listens on loopback and gives every client a Connection of its own.
class TlsServer : public QTcpServer
{
    Q_OBJECT

public:
    // The handler must outlive the server.
    TlsServer(const QSslConfiguration& tls, RequestHandler& handler);

protected:
    void incomingConnection(qintptr descriptor) override;

private:
    QSslConfiguration m_tls;
    RequestHandler& m_handler;
};
