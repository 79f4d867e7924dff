#pragma once

#include <QTcpServer>
#include <QUrl>

class QTcpSocket;

// Signs in through the system's browser: it opens the web service's page there, and waits
// for the browser to come back to a port of this machine with the outcome.
class CNativeExternalLogin : public QObject
{
    Q_OBJECT
public:
    CNativeExternalLogin();

    // False when there is no port, no page or no browser.
    [[nodiscard]] bool Start();

    // The whole request of the browser; its target says who signed in.
    const QString& GetRequest() const { return m_request; }
    QUrl GetRequestTarget() const;

Q_SIGNALS:
    // Emitted when the browser has come back with a login code and was answered.
    void Succeeded();

private:
    void Accept();
    void Read(QTcpSocket& socket);
    void Answer(QTcpSocket& socket);

    QTcpServer m_server;
    QString m_request;
};
