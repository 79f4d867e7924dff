#include "platform/files/PrivateFolder.h"
#include "support/FullDisk.h"
#include "support/SampleSchool.h"
#include "support/TestMain.h"
#include "sync/request/CWebLogin.h"
#include "sync/support/FakeSyncHost.h"

#include <QRegularExpression>
#include <QTemporaryFile>
#include <QTest>

Q_DECLARE_METATYPE(SyncResult)

class CWebLoginTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void initTestCase() { QVERIFY(m_school.Start()); }
    void TellsWhoTheUserIs_data();
    void TellsWhoTheUserIs();
    void SaysWhyNobodyIsSignedIn_data();
    void SaysWhyNobodyIsSignedIn();
    void FailsWithoutAService();
    void TellsTheAdministratorWhichSettingIsWrong_data();
    void TellsTheAdministratorWhichSettingIsWrong();
    void NamesAFolderThatTakesNoFiles();

private:
    static inline QList<QPair<QtMsgType, QString>> s_notices;

    SampleSchool m_school;
};

void CWebLoginTest::TellsWhoTheUserIs_data()
{
    QTest::addColumn<QString>("user");
    QTest::addColumn<QString>("password");
    QTest::addColumn<int>("type");
    QTest::newRow("teacher") << "leerkracht"
                             << "krijtbord" << Zadeve::UserType::Teacher;
    QTest::newRow("student") << "leerling"
                             << "boekentas" << Zadeve::UserType::Student;
    QTest::newRow("signs in a password") << "ouders" << QStringLiteral("Zoë & Lars: 100% =;") << Zadeve::UserType::User;
}

void CWebLoginTest::TellsWhoTheUserIs()
{
    QFETCH(QString, user);
    QFETCH(QString, password);
    QFETCH(int, type);
    FakeSyncHost host;
    host.SetLogin(user, password);
    CLoginData& login = host.identity.login;
    login.errorCode = "old";

    QCOMPARE(CWebLogin().Login(login), SyncResult::Success);
    QCOMPARE(login.userType, type);
    QVERIFY(login.IsLoggedIn() && login.schoolID != CLoginData::NoID);
    QCOMPARE(login.kwotelTeacherID != CLoginData::NoID, type == Zadeve::UserType::Teacher);
    QCOMPARE(login.errorCode, QString());
}

void CWebLoginTest::SaysWhyNobodyIsSignedIn_data()
{
    QTest::addColumn<QByteArray>("reply");
    QTest::addColumn<SyncResult>("result");
    QTest::addColumn<QString>("code");
    QTest::addColumn<QString>("message");
    QTest::newRow("school") << QByteArray("<Data><Error><Code>21fUZ</Code></Error></Data>") << SyncResult::NotDone
                            << "21fUZ"
                            << "Ongeldige schoolafkorting";
    QTest::newRow("indented") << QByteArray(
        "\xEF\xBB\xBF<Data>\r\n  <Error>\r\n\t<Code>12</Code>\r\n  </Error>\r\n</Data>\r\n")
                              << SyncResult::NotDone << "12"
                              << "foutcode 12";
    QTest::newRow("password") << QByteArray("<Data><Error>BadPassword</Error></Data>") << SyncResult::NotDone
                              << "BadPassword"
                              << "Ongeldige gebruikersnaam/wachtwoord (foutcode BadPassword)";
    QTest::newRow("another") << QByteArray("<Error>badpassword</Error>") << SyncResult::NotDone << "badpassword"
                             << "foutcode badpassword";
    QTest::newRow("nobody") << QByteArray("<Data></Data>") << SyncResult::Failed << ""
                            << "Inloggen mislukte.";
    QTest::newRow("no XML") << QByteArray("Welcome") << SyncResult::Failed << ""
                            << "Inloggen mislukte.";
}

void CWebLoginTest::SaysWhyNobodyIsSignedIn()
{
    QFETCH(QByteArray, reply);
    QFETCH(QString, code);
    QFETCH(QString, message);
    QTemporaryFile file;
    QVERIFY(file.open() && file.write(reply) == reply.size() && file.flush());
    CLoginData login;
    QTEST(CWebLogin::ReadReply(file.fileName(), login), "result");
    QCOMPARE(login.errorCode, code);
    QCOMPARE(login.errorMsg, message);
    QVERIFY(!login.IsLoggedIn());
}

// What isn't an answer of the service must not cost the user his login.
void CWebLoginTest::FailsWithoutAService()
{
    FakeSyncHost host;
    host.SetLogin("leerkracht", "krijtbord");
    CLoginData& login = host.identity.login;
    for (const char* fault : {"500", "cut", "reset"}) {
        QVERIFY(m_school.Command(QByteArray("fail ") + fault + "@sign-in:1"));
        QCOMPARE(CWebLogin().Login(login), SyncResult::NotDone);
        QCOMPARE(login.errorCode, QString(CWebLogin::ConnectionFailed));
        QVERIFY(login.errorMsg.startsWith("Aanmelden mislukt."));
    }
    const QByteArray settings = qgetenv("ZENTA_DEPLOYMENT");
    qputenv("ZENTA_DEPLOYMENT", "/nowhere");
    QTest::ignoreMessage(QtWarningMsg, QRegularExpression("^Deployment settings"));
    QCOMPARE(CWebLogin().Login(login), SyncResult::NotDone);
    qputenv("ZENTA_DEPLOYMENT", settings);
}

void CWebLoginTest::TellsTheAdministratorWhichSettingIsWrong_data()
{
    QTest::addColumn<QByteArray>("from");
    QTest::addColumn<QByteArray>("to");
    QTest::addColumn<bool>("isFault");
    QTest::addColumn<QString>("notice");
    QTest::newRow("misspelt name") << QByteArray("connection.sign-in") << QByteArray("connection.signin") << true
                                   << "\"connection.sign-in\" is missing";
    QTest::newRow("quotes") << QByteArray("localhost;/sign-in") << QByteArray("\"localhost;/sign-in") << true
                            << "address .* is refused: URL";
    QTest::newRow("port") << QByteArray("port = ") << QByteArray("port = 1\n#") << false
                          << "No connection .*: Failed to connect";
    QTest::newRow("page") << QByteArray(";/sign-in") << QByteArray(";/sign-on") << false
                          << "refuses \"connection.sign-in\": .*404";
}

// The same reason isn't told again at each request.
void CWebLoginTest::TellsTheAdministratorWhichSettingIsWrong()
{
    QFETCH(QByteArray, from);
    QFETCH(QByteArray, to);
    QFETCH(bool, isFault);
    QFETCH(QString, notice);
    const QByteArray settings = qgetenv("ZENTA_DEPLOYMENT");
    QFile good(settings);
    QTemporaryFile wrong;
    QVERIFY(good.open(QFile::ReadOnly) && wrong.open());
    QVERIFY(wrong.write(good.readAll().replace(from, to)) > 0 && wrong.flush());
    qputenv("ZENTA_DEPLOYMENT", QFile::encodeName(wrong.fileName()));

    FakeSyncHost host;
    host.SetLogin("leerkracht", "krijtbord");
    s_notices.clear();
    const QtMessageHandler previous =
        qInstallMessageHandler([](QtMsgType type, const QMessageLogContext&, const QString& text) {
            s_notices.append({type, text});
        });
    for (int attempt = 0; attempt < 2; ++attempt)
        CWebLogin().Login(host.identity.login);
    qInstallMessageHandler(previous);
    qputenv("ZENTA_DEPLOYMENT", settings);

    QCOMPARE(s_notices.size(), 1);
    QCOMPARE(s_notices[0].first, isFault ? QtWarningMsg : QtInfoMsg);
    QVERIFY2(s_notices[0].second.contains(QRegularExpression(notice)), qPrintable(s_notices[0].second));
}

void CWebLoginTest::NamesAFolderThatTakesNoFiles()
{
    FakeSyncHost host;
    host.SetLogin("leerkracht", "krijtbord");
    CLoginData& login = host.identity.login;
    const QString message = "Aanmelden mislukt. In de map " + TemporaryFolder() + " kan";
    {
        const FullDisk full;
        QCOMPARE(CWebLogin().Login(login), SyncResult::NotDone);
    }
    QVERIFY2(login.errorMsg.startsWith(message), qPrintable(login.errorMsg));

    // Not even root can make a folder below a file.
    QVERIFY(QDir(TemporaryFolder()).removeRecursively());
    QFile file(TemporaryFolderPath());
    QVERIFY(file.open(QFile::WriteOnly));
    login.errorMsg.clear();
    QCOMPARE(CWebLogin().Login(login), SyncResult::NotDone);
    QVERIFY(file.remove());
    QVERIFY2(login.errorMsg.startsWith(message), qPrintable(login.errorMsg));
}

ZN_TEST(CWebLoginTest)
#include "CWebLoginTest.moc"
