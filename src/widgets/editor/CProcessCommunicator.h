#pragma once

#include <QLocalServer>
#include <QObject>
#include <QSharedMemory>

#include <memory>

// Finds the instance of a program that has a file open, and sends it texts. The file's path
// takes part in the channel's name whatever its case. Belongs to the thread that made it.
class CProcessCommunicator : public QObject
{
    Q_OBJECT
public:
    CProcessCommunicator() = default;

    static QString MakeKey(const QString& program, const QString& context);

    // Whether an instance runs.
    [[nodiscard]] bool Attach(const QString& program, const QString& context);
    // Waits up to 15 s for each step.
    [[nodiscard]] bool SendMessage(const QString& text);

    // Becomes the instance that others find; false when there is one.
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
