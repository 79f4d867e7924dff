#include "app/login/CNativeExternalLogin.h"

#include "app/login/BrowserPages.h"
#include "base/core/UserHooks.h"

#include <QGuiApplication>
#include <QRegularExpression>
#include <QTcpSocket>
#include <QUrlQuery>
#include <QWindow>

namespace {

// No browser sends a longer request header than this.
constexpr int longestRequest = 16384;

// Returns the request's target, which stands between the two blanks of its first line; empty when there is none.
QString TargetOf(const QString& request)
{
    static const QRegularExpression firstLine(QStringLiteral("^\\S+ (\\S*) "));
    return firstLine.match(request).captured(1);
}

bool IsComplete(const QByteArray& request)
{
    return request.contains("\r\n\r\n") || request.contains("\n\n");
}

// Any web page can send the browser to this port, even under a foreign host name that resolves to this machine. So only
// a GET that has a login code and names no foreign host counts.
bool IsSignIn(const QString& request)
{
    static const QRegularExpression hostLine(QStringLiteral("^Host:[ \t]*([^\r\n]*?)[ \t]*\r?$"),
        QRegularExpression::CaseInsensitiveOption | QRegularExpression::MultilineOption);
    static const QRegularExpression ownHost(QStringLiteral("^(127\\.0\\.0\\.1|localhost)(:\\d+)?$"),
        QRegularExpression::CaseInsensitiveOption);
    const QRegularExpressionMatch host = hostLine.match(request);
    return request.startsWith(QLatin1String("GET "))
           && QUrlQuery(QUrl(TargetOf(request))).hasQueryItem(QStringLiteral("LoginCode"))
           && (!host.hasMatch() || ownHost.match(host.captured(1)).hasMatch());
}

} // namespace

CNativeExternalLogin::CNativeExternalLogin()
{
    connect(&m_server, &QTcpServer::newConnection, this, &CNativeExternalLogin::Accept, Qt::DirectConnection);
}

bool CNativeExternalLogin::Start()
{
    m_request.clear();
    if (!m_server.isListening() && !m_server.listen(QHostAddress::LocalHost))
        return false;
    const QUrl page = BrowserPages::SignInForPort(m_server.serverPort());
    return !page.isEmpty() && UserHooks::Open(page);
}

QUrl CNativeExternalLogin::GetRequestTarget() const
{
    return QUrl(TargetOf(m_request));
}

void CNativeExternalLogin::Accept()
{
    while (QTcpSocket* socket = m_server.nextPendingConnection()) {
        connect(socket, &QTcpSocket::disconnected, socket, &QObject::deleteLater);
        connect(socket, &QTcpSocket::readyRead, this, [this, socket] { Read(*socket); });
        Read(*socket);
    }
}

void CNativeExternalLogin::Read(QTcpSocket& socket)
{
    // The request may arrive in pieces, so it stays in the socket until it is complete.
    const QByteArray received = socket.peek(longestRequest);
    const QString request = QString::fromUtf8(received);
    if (!IsComplete(received)) {
        if (received.size() == longestRequest)
            socket.abort();
    } else if (m_server.isListening() && IsSignIn(request)) {
        m_request = request;
        Answer(socket);
    } else {
        socket.abort();
    }
}

void CNativeExternalLogin::Answer(QTcpSocket& socket)
{
    const QByteArray body = "<html><head><meta http-equiv='refresh' content='0;url=" + BrowserPages::Done().toEncoded()
                            + "'></head><body>Please return to the app.</body></html>";
    const QString header = QStringLiteral(
        "HTTP/1.1 200 OK\nContent-Type: text/html; charset=UTF-8\nConnection: keep-alive\nContent-Length: %1\n\n");
    socket.disconnect(this);
    // The socket must outlive the dialog, until the browser has the whole reply. It deletes itself then.
    socket.setParent(nullptr);
    socket.write(header.arg(body.size()).toUtf8());
    socket.write(body);
    socket.readAll();
    socket.disconnectFromHost();
    m_server.close();

    const QWindowList windows = QGuiApplication::topLevelWindows();
    if (!windows.isEmpty()) {
        windows.first()->requestActivate();
        windows.first()->raise();
    }
    Q_EMIT Succeeded();
}
