#include "widgets/editor/CProcessCommunicator.h"

#include <QCryptographicHash>
#include <QDebug>
#include <QLocalSocket>
#include <QStandardPaths>

namespace {

constexpr int StepTimeout = 15000;

// The socket lies in the user's private runtime folder. The key is hashed because it contains a path.
QString GetServerName(const QString& key)
{
    const QByteArray hash = QCryptographicHash::hash(key.toUtf8(), QCryptographicHash::Sha1).toHex();
    return QStandardPaths::writableLocation(QStandardPaths::RuntimeLocation) + '/' + QString::fromLatin1(hash);
}

} // namespace

QString CProcessCommunicator::MakeKey(const QString& program, const QString& context)
{
    return program + ' ' + context.toUpper();
}

bool CProcessCommunicator::Attach(const QString& program, const QString& context)
{
    m_key = MakeKey(program, context);
    m_memory.setKey(m_key);
    m_connected = m_memory.attach(QSharedMemory::ReadWrite);
    return m_connected;
}

bool CProcessCommunicator::SendMessage(const QString& text)
{
    if (!m_connected || text.isEmpty())
        return false;
    QLocalSocket socket;
    socket.connectToServer(GetServerName(m_key), QIODevice::WriteOnly);
    if (!socket.waitForConnected(StepTimeout))
        return false;
    socket.write(text.toUtf8());
    if (!socket.waitForBytesWritten(StepTimeout))
        return false;
    // The other side closes once it has read.
    if (socket.state() != QLocalSocket::UnconnectedState && !socket.waitForDisconnected(StepTimeout))
        socket.disconnectFromServer();
    return true;
}

bool CProcessCommunicator::Create(const QString& program, const QString& context)
{
    m_key = MakeKey(program, context);
    m_memory.setKey(m_key);
    // An instance that crashed leaves its shared memory behind. Attaching and detaching removes it if nobody else uses
    // it.
    if (m_memory.attach())
        m_memory.detach();
    if (!m_memory.create(1, QSharedMemory::ReadWrite)) {
        qDebug("CProcessCommunicator::Create: Unable to initialise shared memory.");
        return false;
    }
    m_server = std::make_unique<QLocalServer>();
    m_server->setSocketOptions(QLocalServer::UserAccessOption);
    connect(m_server.get(), &QLocalServer::newConnection, this, &CProcessCommunicator::receiveMessage);
    QLocalServer::removeServer(GetServerName(m_key));
    m_connected = m_server->listen(GetServerName(m_key));
    return m_connected;
}

void CProcessCommunicator::receiveMessage()
{
    QLocalSocket* socket = m_server->nextPendingConnection();
    if (!socket)
        return;
    connect(socket, &QLocalSocket::disconnected, socket, &QObject::deleteLater);
    const auto read = [this, socket] {
        const QByteArray text = socket->readAll();
        if (text.isEmpty())
            return;
        socket->disconnectFromServer();
        Q_EMIT messageAvailable(QString::fromUtf8(text));
    };
    connect(socket, &QLocalSocket::readyRead, this, read);
    read();
}
