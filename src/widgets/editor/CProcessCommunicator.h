#pragma once

#include <QLocalServer>
#include <QObject>
#include <QSharedMemory>

#include <memory>

// Finds the running instance of a program that has a certain file open, and sends it texts. The `context` is that
// file's path, compared without regard to case. An object belongs to the thread that made it.
class CProcessCommunicator : public QObject
{
    Q_OBJECT
public:
    CProcessCommunicator() = default;

    static QString MakeKey(const QString& program, const QString& context);

    // Returns true when such an instance is running.
    [[nodiscard]] bool Attach(const QString& program, const QString& context);
    // Blocks for up to 15 seconds each to connect, to write, and for the other side to close.
    [[nodiscard]] bool SendMessage(const QString& text);

    // Makes this process the instance that others find. Returns false when there already is one, or on failure.
    [[nodiscard]] bool Create(const QString& program, const QString& context);

Q_SIGNALS:
    void messageAvailable(const QString& message);

public Q_SLOTS:
    void receiveMessage();

private:
    QString m_key;
    QSharedMemory m_memory;
    std::unique_ptr<QLocalServer> m_server;
    bool m_connected = false;
};
