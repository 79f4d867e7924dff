#include "planner/Screen.h"
#include "remember-login/RememberLogin.h"
#include "store/support/TestDatabase.h"
#include "support/SampleSchool.h"
#include "support/TestMain.h"
#include "sync/request/CWebLogin.h"

#include <QCoreApplication>
#include <QProcess>
#include <QSettings>
#include <QTemporaryDir>
#include <QTest>

#include <csignal>

namespace {

// Runs the executable Zadeve against a sample school, in a home folder of its own.
class PlannerProcess
{
public:
    ~PlannerProcess()
    {
        process.kill();
        process.waitForFinished();
    }

    // The teacher's login is stored with this password.
    [[nodiscard]] bool Start(const QString& password)
    {
        m_login.schoolname = "demo";
        m_login.username = "leerkracht";
        m_login.password = "krijtbord";
        if (!school.Start() || CWebLogin().Login(m_login) != SyncResult::Success)
            return false;
        m_login.password = password;
        if (!RememberLogin(SettingsPath(), m_login))
            return false;
        process.setProcessEnvironment(MakeEnvironment());
        process.start(QCoreApplication::applicationDirPath() + "/Zadeve", QStringList());
        return process.waitForStarted();
    }
    // The planner asks for a newer version when its agenda is loaded.
    [[nodiscard]] bool WaitUntilLoaded() const
    {
        return Screen::WaitFor([this] { return school.ReadStateFile("requests.log").contains("\tsetup\t"); });
    }
    [[nodiscard]] bool WaitUntilLoginIsForgotten() const
    {
        return Screen::WaitFor([this] { return !QSettings(SettingsPath(), QSettings::IniFormat).contains("Login"); });
    }
    // Sends the signal again and again, as an impatient person does.
    [[nodiscard]] bool EndBy(int signal)
    {
        const auto id = static_cast<pid_t>(process.processId());
        const auto hasEnded = [&] { return process.state() == QProcess::NotRunning || kill(id, signal) != 0; };
        return Screen::WaitFor(hasEnded) && process.exitStatus() == QProcess::NormalExit;
    }
    QString DatabasePath() const { return m_home.filePath("data/Zenta/Zadeve/%1/Zadeve.lpc").arg(m_login.schoolID); }

    SampleSchool school;
    QProcess process;

private:
    QString SettingsPath() const { return m_home.filePath("config/Zenta/Zadeve.conf"); }
    QProcessEnvironment MakeEnvironment() const
    {
        QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
        for (const char* name : {"HOME", "TMPDIR", "XDG_RUNTIME_DIR", "XDG_CACHE_HOME"})
            environment.insert(name, m_home.path());
        environment.insert("XDG_CONFIG_HOME", m_home.filePath("config"));
        // The machine's own settings could forbid a stored login.
        environment.insert("XDG_CONFIG_DIRS", m_home.filePath("machine"));
        environment.insert("XDG_DATA_HOME", m_home.filePath("data"));
        // The key store of whoever runs the test stays out of reach.
        environment.insert("DBUS_SESSION_BUS_ADDRESS", "disabled:");
        // A request that no key store answers is never freed, which would change the exit code.
        environment.insert("ASAN_OPTIONS", environment.value("ASAN_OPTIONS") + ":detect_leaks=0");
        return environment;
    }

    QTemporaryDir m_home;
    CLoginData m_login;
};

} // namespace

// A shutdown, a closed terminal and Ctrl+C end the program as closing it does.
class TerminationTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void ASignalSavesAndUploads_data()
    {
        QTest::addColumn<int>("signal");
        QTest::newRow("SIGTERM") << SIGTERM;
        QTest::newRow("SIGHUP") << SIGHUP;
        QTest::newRow("SIGINT") << SIGINT;
    }
    void ASignalSavesAndUploads()
    {
        QFETCH(int, signal);
        // Under nohup the planner would inherit that SIGHUP is ignored.
        std::signal(SIGHUP, SIG_DFL);
        PlannerProcess planner;
        QVERIFY(planner.Start("krijtbord") && planner.WaitUntilLoaded());
        TestDatabase database(false);
        QVERIFY(database.Open(planner.DatabasePath()));
        // Every save writes the user's choices, so rows that come back into this table prove that a save ran.
        QVERIFY(database.Execute("DELETE FROM UserProperty;"));
        QVERIFY(database.Execute("UPDATE Info SET Text = 'nog te versturen', ChangedMode = 0"
                                 " WHERE GlobalID = (SELECT min(GlobalID) FROM Info);"));

        QVERIFY(planner.EndBy(signal));
        QCOMPARE(planner.process.exitCode(), 0);
        QVERIFY(database.Read("SELECT count(*) FROM UserProperty;").toInt() > 0);
        QVERIFY(planner.school.ReadStateFile("uploads.xml").contains("nog te versturen"));
    }

    void EndingUnsavedIsAFailure()
    {
        PlannerProcess planner;
        QVERIFY(planner.Start("krijtbord") && planner.WaitUntilLoaded());
        TestDatabase database(false);
        QVERIFY(database.Open(planner.DatabasePath()) && database.Execute("DROP TABLE UserProperty;"));

        QVERIFY(planner.EndBy(SIGTERM));
        QCOMPARE(planner.process.exitCode(), 1);
        QVERIFY(planner.process.readAllStandardError().contains("not saved"));
    }

    void ASignalEndsTheSignInDialog()
    {
        PlannerProcess planner;
        QVERIFY(planner.Start("verkeerd") && planner.WaitUntilLoginIsForgotten());
        QVERIFY(planner.EndBy(SIGTERM));
        QCOMPARE(planner.process.exitCode(), 0);
    }
};

ZN_TEST(TerminationTest)
#include "TerminationTest.moc"
