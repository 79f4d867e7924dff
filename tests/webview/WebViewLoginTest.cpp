#include "app/hub/CLoginBase.h"
#include "app/program/CProgram.h"
#include "planner/RunningPlanner.h"
#include "support/TestMain.h"

#include <QCoreApplication>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTest>
#include <QTimer>

// The browser engine needs shared OpenGL contexts, which must be asked for before the application object exists.
static const bool shared = (QCoreApplication::setAttribute(Qt::AA_ShareOpenGLContexts), true);

class WebViewLoginTest : public QObject
{
    Q_OBJECT
    // The last request for each page.
    using Requests = QMap<QString, QByteArray>;

private Q_SLOTS:
    void SignsInWithThePageThatCarriesTheCode()
    {
        Q_UNUSED(shared)
        RunningPlanner planner;
        qputenv("QTWEBENGINE_CHROMIUM_FLAGS",
            "--ignore-certificate-errors-spki-list=" + planner.school.ReadStateFile("public-key.hash"));
        QVERIFY(planner.OpenWindow());
        QTimer::singleShot(0, this, [&] {
            planner.Run("messages.content.loginExternally()");
            QVERIFY(HasPageTheKeys(planner));
            m_trusted = Trusted(planner);
        });
        planner.Program().SignInAndLoad();
        QVERIFY(planner.WaitUntilIdle());
        QVERIFY(planner.Shows("Katrien Maes"));
        QVERIFY(planner.school.ReadStateFile("requests.log").contains("/kwotelOAuth.php?Language=Nederlands"));
        QCOMPARE(m_trusted, QStringList({"https://HOST/a?LoginCode=1", "http://127.0.0.1:8/?LoginCode=1"}));

        FailAtWarningsOfScreens(planner);
    }

    void EachViewStartsWithoutCookiesAndAFailedPageLeadsBack()
    {
        Requests requests;
        QTcpServer site;
        QVERIFY(site.listen(QHostAddress::LocalHost));
        connect(&site, &QTcpServer::newConnection, this, [&] { Serve(site.nextPendingConnection(), requests); });
        RunningPlanner planner;
        QVERIFY(planner.OpenWindow());
        // Without a sign-in page the view stays empty until the test sends it somewhere.
        qputenv("ZENTA_DEPLOYMENT", "/dev/null/none");
        const auto visit = [&](const QString& page) {
            const QString address = QString("http://127.0.0.1:%1/%2").arg(site.serverPort()).arg(page);
            planner.Run("messages.content.webLogin.show('" + address + "')");
            Screen::WaitFor([&] { return requests.contains(page); });
            return requests.value(page);
        };
        const auto isReady = [&](const QByteArray& page) {
            return Screen::WaitFor([&] { return requests.value("a.png").contains("Cookie: who=" + page); })
                   && Screen::WaitFor([&] { return HasPageTheKeys(planner); });
        };
        const auto steps = [&] {
            planner.Click("Externe login");
            QVERIFY(visit("first").contains("User-Agent: Zenta/1.0\r\n"));
            QVERIFY(isReady("first"));
            QVERIFY(!planner.Run("messages.content.buttons[0].enabled").toBool());
            planner.Press(Qt::Key_Escape);
            planner.Press(Qt::Key_Tab);
            planner.Type("an de");
            planner.Press(Qt::Key_Return);
            QVERIFY(Screen::WaitFor([&] { return requests.contains("first?name=an+de"); }));
            planner.Click("Zenta login");
            planner.Click("Externe login");
            const QByteArray second = visit("second");
            QVERIFY2(second.startsWith("GET") && !second.contains("Cookie"), second);

            QVERIFY(isReady("second"));
            for (const Qt::Key key : {Qt::Key_Escape, Qt::Key_Tab, Qt::Key_Tab, Qt::Key_Return})
                planner.Press(key);
            QVERIFY2(Screen::WaitFor([&] { return requests.contains("new-window"); }), "the link shows its page here");
            QVERIFY2(!requests.contains("popup"), "nobody asked for it");

            site.close();
            planner.Run("messages.content.webLogin.show('http://127.0.0.1:1/')");
            QVERIFY(Screen::WaitFor([&] { return planner.Shows("Aanmelden mislukt. Controleer je internet"); }));
            QVERIFY(planner.Shows("Externe login") && planner.Shows("Wachtwoord"));
        };
        QTimer::singleShot(0, this, [&] {
            steps();
            planner.Run("messages.content.cancel()");
        });
        QVERIFY(!planner.Hub().GetAppLogin().Login(true));
        FailAtWarningsOfScreens(planner);
    }

private:
    // Only warnings of our own screens count, because the browser engine complains about a machine without a display.
    static void FailAtWarningsOfScreens(RunningPlanner& planner)
    {
        const QString warnings = planner.warnings.Take();
        QVERIFY2(!warnings.contains("qrc:"), qPrintable(warnings));
    }

    // The fields and buttons around the page have a text.
    static bool HasPageTheKeys(RunningPlanner& planner)
    {
        return planner.Run("activeFocusItem.text === undefined").toBool();
    }

    // A page sets a lasting cookie with its own name, and has an image that sends it back, a field for a name and a
    // link to a new window. It also tries to open a window by itself.
    static void Serve(QTcpSocket* socket, Requests& requests)
    {
        connect(socket, &QTcpSocket::readyRead, socket, [socket, &requests] {
            const QByteArray request = socket->readAll();
            const QByteArray page = request.split(' ').value(1).mid(1);
            requests[page] = request;
            const QByteArray cookie = page.contains('.') ? "" : "Set-Cookie: who=" + page + "; Max-Age=3600\r\n";
            socket->write("HTTP/1.0 200 OK\r\nContent-Type: text/html\r\n" + cookie
                          + "\r\n<img src='a.png'><form><input name=name></form>"
                            "<a href='new-window' target='_blank'>a</a><script>open('popup')</script>");
            socket->disconnectFromHost();
        });
    }

    // Returns those of some sample addresses from which the view would accept a login code.
    static QStringList Trusted(RunningPlanner& planner)
    {
        const QString host = planner.Run("messages.content.login.signInPage").toUrl().authority();
        QStringList trusted;
        for (const char* page : {"https://HOST/a?LoginCode=1", "https://example.org/?LoginCode=1",
                 "https://HOST@example.org/?LoginCode=1", "http://127.0.0.1:8/?LoginCode=1",
                 "http://127.0.0.1.example.org/?LoginCode=1", "file:///a?LoginCode=1"}) {
            if (planner.Run(QString("messages.content.webLogin.isTrusted('%1')").arg(page).replace("HOST", host))
                    .toBool())
                trusted.append(page);
        }
        return trusted;
    }

    QStringList m_trusted;
};

ZN_TEST(WebViewLoginTest)
#include "WebViewLoginTest.moc"
