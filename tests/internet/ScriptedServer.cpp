#include "internet/ScriptedServer.h"

#include <QList>

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

// Appends the next bytes of the connection to the request. Returns false when the connection has ended.
bool Receive(int connection, QByteArray& request)
{
    char block[65536];
    const ssize_t count = recv(connection, block, sizeof block, 0);
    if (count > 0)
        request.append(block, static_cast<int>(count));
    return count > 0;
}

int LengthOf(const QByteArray& request)
{
    const QByteArray name = "Content-Length: ";
    const int head = request.indexOf("\r\n\r\n") + 4;
    const int length = request.left(head).indexOf(name);
    return length < 0 ? head : head + request.mid(length + name.size(), 12).split('\r').first().toInt();
}

void CloseWithReset(int connection)
{
    const linger atOnce = {1, 0};
    setsockopt(connection, SOL_SOCKET, SO_LINGER, &atOnce, sizeof atOnce);
}

} // namespace

ScriptedServer::ScriptedServer(const std::vector<Step>& steps)
    : m_steps(steps), m_listener(socket(AF_INET, SOCK_STREAM, 0))
{
    sockaddr_in address = {};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t length = sizeof address;
    if (bind(m_listener, reinterpret_cast<sockaddr*>(&address), length) != 0 || listen(m_listener, 8) != 0)
        qFatal("Can't listen on loopback");
    getsockname(m_listener, reinterpret_cast<sockaddr*>(&address), &length);
    m_port = ntohs(address.sin_port);
    m_thread = std::thread([this] { Run(); });
}

ScriptedServer::~ScriptedServer()
{
    shutdown(m_listener, SHUT_RDWR);
    m_thread.join();
    close(m_listener);
    for (const int connection : m_silent)
        close(connection);
}

std::vector<QByteArray> ScriptedServer::GetRequests()
{
    const std::lock_guard<std::mutex> lock(m_mutex);
    return m_requests;
}

void ScriptedServer::Run()
{
    for (const Step& step : m_steps) {
        const int connection = accept(m_listener, nullptr, nullptr);
        if (connection < 0)
            return;
        Serve(connection, step);
    }
}

void ScriptedServer::Serve(int connection, const Step& step)
{
    QByteArray request;
    while (!request.contains("\r\n\r\n") && Receive(connection, request)) {
    }
    if (!step.isEarly) {
        while (request.size() < LengthOf(request) && Receive(connection, request)) {
        }
    }
    {
        const std::lock_guard<std::mutex> lock(m_mutex);
        m_requests.push_back(request);
    }
    send(connection, step.reply.constData(), static_cast<size_t>(step.reply.size()), MSG_NOSIGNAL);
    if (step.ending == Step::Ending::Silence) {
        m_silent.push_back(connection);
        return;
    }
    if (step.ending == Step::Ending::Reset)
        CloseWithReset(connection);
    else if (step.isEarly)
        while (Receive(connection, request)) {
        }
    close(connection);
}
