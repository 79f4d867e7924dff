#include "app/login/CLoginEx.h"
#include "base/core/UserHooks.h"
#include "planner/RunningPlanner.h"
#include "support/TestMain.h"

#include <QSignalSpy>
#include <QTcpSocket>
#include <QTest>
#include <QUrl>
#include <QUrlQuery>

// The test is the system's browser, and any page that sends it to the planner's port.
class BrowserSignInTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase()
    {
        QVERIFY(m_planner.emplace().OpenWindow());
        UserHooks::SetOpener([this](const QUrl& page) {
            m_page = page;
            return true;
        });
    }
    void cleanupTestCase()
    {
        UserHooks::SetOpener({});
        m_planner.reset();
    }

    void DropsWhatIsNoSignIn_data()
    {
        QTest::addColumn<QByteArray>("request");
        QTest::newRow("icon") << QByteArray("GET /favicon.ico HTTP/1.1\r\nHost: localhost\r\n\r\n");
        QTest::newRow("post") << QByteArray("POST /?LoginCode=abc HTTP/1.1\r\nHost: localhost\r\n\r\n");
        QTest::newRow("another name of this machine")
            << QByteArray("GET /?LoginCode=abc HTTP/1.1\r\nHost: localhost.example.org\r\n\r\n");
        QTest::newRow("no second blank") << QByteArray("GET /?LoginCode=abc\r\n\r\n");
        QTest::newRow("endless") << "GET /?LoginCode=" + QByteArray(20000, 'a');
    }
    void DropsWhatIsNoSignIn()
    {
        QFETCH(QByteArray, request);
        const QUrl before = m_page;
        QVERIFY(Login().loginUsingNativeBrowser());
        QVERIFY2(before.isEmpty() || m_page == before, "it went on listening");
        QCOMPARE(Send({request}), QByteArray());
        QVERIFY(Login().GetLoginData().loginCode.isEmpty());
    }

    void TakesTheFirstSignIn()
    {
        const QSignalSpy succeeded(&Login(), &CLoginEx::nativeLoginSucceeded);
        QVERIFY(Login().loginUsingNativeBrowser());
        QCOMPARE(m_page.path(), QString("/kwotelOAuth.php"));
        const QByteArray reply = Send({"GET /?LoginCode=a%2Bc&Scho", "olID=12&SchoolAbbreviation=xyz HTTP/1.1\r\n",
            "Host: 127.0.0.1:80\r\n\r\n"});
        const QByteArray body = reply.mid(reply.indexOf("\n\n") + 2);
        QVERIFY(reply.startsWith("HTTP/1.1 200 OK\n")
                && reply.contains("Content-Length: " + QByteArray::number(body.size()) + '\n'));
        QVERIFY(body.contains("url=https://" + m_page.authority().toLatin1() + "/kwotelOAuthDone.php'"));
        QCOMPARE(Send({"GET /?LoginCode=later HTTP/1.1\r\n\r\n"}), QByteArray());

        QCOMPARE(succeeded.size(), 1);
        const CLoginData login = Login().GetLoginData();
        QCOMPARE(QString("%1 %2 %3").arg(login.loginCode, login.schoolname).arg(login.schoolID), QString("a+c xyz 12"));
    }

    void ClosesWithTheDialog()
    {
        m_planner->Answering(
            "PasswordDialog.qml",
            [&] {
                Login().loginUsingNativeBrowser();
                m_planner->Click("Afsluiten");
            },
            [&] { QVERIFY(!Login().Login(true)); });
        QCOMPARE(Send({"GET /?LoginCode=late HTTP/1.1\r\n\r\n"}), QByteArray());
    }

private:
    CLoginEx& Login() { return static_cast<CLoginEx&>(m_planner->Hub().GetAppLogin()); }
    // Returns the reply.
    QByteArray Send(const QByteArrayList& pieces)
    {
        QTcpSocket socket;
        socket.connectToHost("127.0.0.1", QUrlQuery(m_page).queryItemValue("Port").toUShort());
        if (!socket.waitForConnected())
            return {};
        QByteArray reply;
        connect(&socket, &QTcpSocket::readyRead, this, [&] { reply += socket.readAll(); });
        for (const QByteArray& piece : pieces) {
            socket.write(piece);
            QTest::qWait(20);
        }
        Screen::WaitFor([&] { return socket.state() == QAbstractSocket::UnconnectedState; });
        return reply;
    }

    std::optional<RunningPlanner> m_planner;
    QUrl m_page;
};

ZN_TEST(BrowserSignInTest)
#include "BrowserSignInTest.moc"
