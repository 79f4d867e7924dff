#pragma once

#include "sample-school/transport/RequestHandler.h"

#include <QObject>
#include <QSslSocket>

// One TLS connection that carries one request. Reads and writes as the socket can,
// so a slow client holds up nobody, and deletes itself when the connection ends.
class Connection : public QObject
{
    Q_OBJECT

public:
    // The handler must outlive the connection; the socket is taken over.
    Connection(QSslSocket* socket, RequestHandler& handler, QObject* parent);

private:
    enum class State { Head, Body, Answered };

    void Read();
    bool ReadHead();
    void Send(const HttpReply& reply);
    void CloseWhenDone();
    void Reset();

    QSslSocket* m_socket;
    RequestHandler& m_handler;
    State m_state = State::Head;
    QByteArray m_received;
    HttpRequest m_request;
    qint64 m_bodyLeft = 0;
    HttpReply::Delivery m_delivery = HttpReply::Delivery::Whole;
};
