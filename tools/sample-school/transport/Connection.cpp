#include "sample-school/transport/Connection.h"

#include <utility>

#include <sys/socket.h>

namespace {

constexpr int LargestHead = 64 * 1024;
constexpr qint64 LargestBody = 256 * 1024 * 1024;

const char* Reason(int status)
{
    switch (status) {
    case 200: return "OK";
    case 302: return "Found";
    case 400: return "Bad Request";
    case 401: return "Unauthorized";
    case 404: return "Not Found";
    default: return "Internal Server Error";
    }
}

QByteArray Head(const HttpReply& reply)
{
    QByteArray head = "HTTP/1.0 " + QByteArray::number(reply.status) + ' ' + Reason(reply.status) + "\r\n";
    for (const auto& header : reply.headers)
        head += header.first + ": " + header.second + "\r\n";
    head += "Content-Length: " + QByteArray::number(reply.body.size()) + "\r\nConnection: close\r\n\r\n";
    return head;
}

// False when the text isn't the head of a request.
bool ParseHead(const QByteArray& head, HttpRequest& request)
{
    const QList<QByteArray> lines = head.split('\n');
    const QList<QByteArray> words = lines.first().trimmed().split(' ');
    if (words.size() != 3)
        return false;
    request.method = words.at(0);
    request.target = words.at(1);
    request.version = words.at(2);
    for (int i = 1; i < lines.size(); ++i) {
        const int colon = lines.at(i).indexOf(':');
        if (colon > 0)
            request.headers.insert(lines.at(i).left(colon).toLower(), lines.at(i).mid(colon + 1).trimmed());
    }
    return true;
}

} // namespace

Connection::Connection(QSslSocket* socket, RequestHandler& handler, QObject* parent)
    : QObject(parent), m_socket(socket), m_handler(handler)
{
    m_socket->setParent(this);
    connect(m_socket, &QSslSocket::readyRead, this, &Connection::Read);
    connect(m_socket, &QSslSocket::encryptedBytesWritten, this, &Connection::CloseWhenDone);
    connect(m_socket, &QSslSocket::disconnected, this, &QObject::deleteLater);
}

void Connection::Read()
{
    m_received += m_socket->readAll();
    if (m_state == State::Head && !ReadHead())
        return;

    if (m_state == State::Body && m_received.size() >= m_bodyLeft) {
        m_request.body = std::exchange(m_received, {});
        m_bodyLeft = 0;
        Send(m_handler.Answer(m_request));
    } else if (m_state == State::Answered) {
        // The rest of the body is read and dropped, because closing with unread bytes would lose the reply.
        m_bodyLeft -= m_received.size();
        m_received.clear();
        CloseWhenDone();
    }
}

// True when the head is complete; then the state is Body or Answered.
bool Connection::ReadHead()
{
    const int end = m_received.indexOf("\r\n\r\n");
    if (end < 0) {
        if (m_received.size() > LargestHead)
            m_socket->abort();
        return false;
    }
    const bool valid = ParseHead(m_received.left(end), m_request);
    m_received.remove(0, end + 4);
    m_bodyLeft = m_request.headers.value("content-length").toLongLong();
    if (!valid || m_bodyLeft < 0 || m_bodyLeft > LargestBody) {
        m_bodyLeft = 0;
        Send({400, {}, "No request\n", HttpReply::Delivery::Whole});
        return true;
    }
    m_state = State::Body;
    if (const std::optional<HttpReply> refusal = m_handler.Refuse(m_request))
        Send(*refusal);
    return true;
}

void Connection::Send(const HttpReply& reply)
{
    m_state = State::Answered;
    m_delivery = reply.delivery;
    switch (reply.delivery) {
    case HttpReply::Delivery::Whole: m_socket->write(Head(reply) + reply.body); break;
    case HttpReply::Delivery::CutOff:
    case HttpReply::Delivery::Reset: m_socket->write(Head(reply) + reply.body.left(reply.body.size() / 2)); break;
    case HttpReply::Delivery::ResetAtOnce: Reset(); break;
    case HttpReply::Delivery::Never: break;
    }
}

void Connection::CloseWhenDone()
{
    if (m_state != State::Answered || m_delivery == HttpReply::Delivery::Never)
        return;
    if (m_socket->bytesToWrite() > 0 || m_socket->encryptedBytesToWrite() > 0)
        return;
    if (m_delivery == HttpReply::Delivery::Reset)
        Reset();
    else if (m_bodyLeft <= 0)
        m_socket->disconnectFromHost();
}

void Connection::Reset()
{
    const linger atOnce{1, 0};
    setsockopt(int(m_socket->socketDescriptor()), SOL_SOCKET, SO_LINGER, &atOnce, sizeof atOnce);
    m_socket->abort();
}
