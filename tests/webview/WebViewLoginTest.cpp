#include "ScreenWindow.h"
#include "support/TestMain.h"

#include <QTcpServer>
#include <QTcpSocket>
#include <QtTest>

// The browser engine wants to share what the application object creates.
static const bool shared = (QCoreApplication::setAttribute(Qt::AA_ShareOpenGLContexts), true);

class WebViewLoginTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void signsInWithThePageThatCarriesTheCode()
    {
        Q_UNUSED(shared)
        // A sign-in page that goes on at once to the one with the login code.
        QTcpServer service;
        QVERIFY(service.listen(QHostAddress::LocalHost));
        const QString address = QString("http://127.0.0.1:%1/").arg(service.serverPort());
        QString agent;
        connect(&service, &QTcpServer::newConnection, this, [&] {
            QTcpSocket* socket = service.nextPendingConnection();
            connect(socket, &QTcpSocket::readyRead, this, [&, socket] {
                const QString request = socket->readAll();
                if (request.contains("Language="))
                    agent = request.section("User-Agent: ", 1).section("\r\n", 0, 0);
                const bool first = request.contains("kwotelOAuth.php");
                socket->write(first ? QString("HTTP/1.1 302 Found\r\nLocation: %1?LoginCode=abc\r\nContent-Length: 0\r\n\r\n").arg(address).toUtf8()
                                    : QByteArray("HTTP/1.1 200 OK\r\nContent-Type: text/html\r\nContent-Length: 2\r\n\r\nok"));
                socket->disconnectFromHost();
            });
        });

        ScreenWindow screen;
        screen.hub.testLogin.signInPage = address + "kwotelOAuth.php";
        screen.Run("messages.show({source: 'PasswordDialog.qml', login: appData.testLogin});"
                   "messages.content.loginExternally()");
        QTRY_VERIFY_WITH_TIMEOUT(!screen.Run("messages.inUse").toBool(), 120000);
        QCOMPARE(screen.hub.testLogin.parsed.last().query(), QString("LoginCode=abc"));
        QCOMPARE(agent, QString("Zenta/1.0"));
    }
};

ZN_TEST(WebViewLoginTest)
#include "WebViewLoginTest.moc"
