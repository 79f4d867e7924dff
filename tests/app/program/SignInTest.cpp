#include "app/hub/CAppDataWorkerDo.h"
#include "app/hub/CLoginBase.h"
#include "app/login/CLoginRecord.h"
#include "app/program/CProgram.h"
#include "app/ui/CMainWindow.h"
#include "base/crypto/WordScrambling.h"
#include "planner/RunningPlanner.h"
#include "support/TestMain.h"

#include <QDate>
#include <QDir>
#include <QFile>
#include <QQuickWindow>
#include <QSettings>
#include <QStandardPaths>
#include <QTest>

// Tests signing in, by the dialog and by the stored login, and signing out.
class SignInTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void TheRecordKeepsEveryCharacter()
    {
        CLoginData login;
        login.userType = Zadeve::UserType::User;
        login.userID = 12;
        login.schoolname = "a;b";
        login.password = "%3B; Zoë € 😀";
        login.schoolID = 4711;
        login.loginCode = "code";
        const std::optional<CLoginData> read = CLoginRecord::Read(CLoginRecord::Write(login));
        QVERIFY(read && read->IsSameLogin(login));
        QCOMPARE(read->password, login.password);
        QCOMPARE(read->schoolID, 4711);
    }

    void OlderRecordsAreRead()
    {
        const auto read = [](const char* text) {
            CScrambledBlob blob;
            blob.ScrambleTextMarked(text);
            return CLoginRecord::Read(blob.GetBytes());
        };
        const std::optional<CLoginData> login = read("0;7;demo;an;geheim;70;4711");
        QVERIFY(login && login->loginCode.isEmpty());
        QCOMPARE(login->userType, int(Zadeve::UserType::Teacher));
        QVERIFY(!read("0;7;demo;an;geheim;70"));
        QVERIFY(!CLoginRecord::Read("rubbish"));
    }

    void AWrongPasswordIsAskedForAgain()
    {
        RunningPlanner planner;
        QVERIFY(planner.OpenWindow());
        QList<bool> errors;
        const auto answer = [&] {
            errors.append(planner.Shows("Ongeldige gebruikersnaam/wachtwoord"));
            // Return is still held down. It would send the wrong password again.
            if (errors.size() == 2)
                planner.Repeat(Qt::Key_Return);
            // This click only brings the window forward.
            QTest::mouseClick(planner.Window(), Qt::LeftButton, {}, {5, 5});
            planner.FillInLogin(
                errors.size() == 1 ? RunningPlanner::Account{"leerkracht", "fout"} : RunningPlanner::Teacher);
        };
        planner.Answering(Dialog, answer, [&] { planner.Program().SignInAndLoad(); });
        QCOMPARE(errors, QList<bool>({false, true}));
        QVERIFY(planner.WaitUntilIdle());
        QVERIFY(planner.keyStore.secrets.contains("Login"));
        QVERIFY(!QSettings().contains("Login"));
    }

    void AMachineCanForbidRemembering()
    {
        RunningPlanner planner;
        QSettings(QSettings::SystemScope, qApp->organizationName(), qApp->applicationName())
            .setValue("NoAutoLogin", true);
        QVERIFY(planner.Start());
        QVERIFY(planner.keyStore.secrets.isEmpty());
        QCOMPARE(QSettings().value("AutoLogin", true).toBool(), false);
    }

    void AStoredLoginThatIsRefusedOpensTheDialog()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start(RunningPlanner::Student));
        planner.End();
        CLoginData stored = CLoginRecord::Read(planner.keyStore.secrets.value("Login")).value();
        stored.password = "van vorig jaar";
        planner.keyStore.secrets["Login"] = CLoginRecord::Write(stored);

        QVERIFY(planner.OpenWindow());
        bool hasError = false;
        const auto answer = [&] {
            hasError = planner.Shows("Ongeldige gebruikersnaam/wachtwoord");
            planner.FillInLogin(RunningPlanner::Student);
        };
        planner.Answering(Dialog, answer, [&] { planner.Program().SignInAndLoad(); });
        QVERIFY(hasError);
        QVERIFY(planner.WaitUntilIdle());
    }

    void LeavingTheDialogKeepsOnlyALoginThatIsLockedAway_data()
    {
        QTest::addColumn<bool>("isLocked");
        QTest::newRow("locked") << true;
        QTest::newRow("damaged") << false;
    }

    void LeavingTheDialogKeepsOnlyALoginThatIsLockedAway()
    {
        QFETCH(bool, isLocked);
        RunningPlanner planner;
        QVERIFY(planner.Start(RunningPlanner::Student));
        planner.End();
        planner.keyStore.answers = !isLocked;
        if (!isLocked)
            planner.keyStore.secrets["Login"] = "rubbish";
        QVERIFY(planner.OpenWindow());
        CLoginBase& login = planner.Hub().GetAppLogin();
        planner.Answering(
            Dialog, [&] { planner.Press(Qt::Key_Escape); }, [&] { QVERIFY(!login.Login(false)); });

        QCOMPARE(QSettings().contains("LoginPlace"), isLocked);
        planner.keyStore.answers = true;
        QCOMPARE(login.ReadStoredLogin(), isLocked);
    }

    void TheStartLeavesNothingForOthersToRead()
    {
        RunningPlanner planner;
        const QStringList browserFolders{QStandardPaths::writableLocation(QStandardPaths::AppDataLocation)
                                             + "/QtWebEngine",
            QStandardPaths::writableLocation(QStandardPaths::CacheLocation) + "/QtWebEngine"};
        for (const QString& folder : browserFolders)
            QVERIFY(QDir().mkpath(folder + "/Default"));
        QVERIFY(planner.OpenWindow());
        for (const QString& folder : browserFolders)
            QVERIFY(!QFile::exists(folder));

        QSettings settings;
        settings.setValue("Style", 1);
        settings.sync();
        const QFile::Permissions others = QFile::ReadGroup | QFile::WriteGroup | QFile::ReadOther | QFile::WriteOther;
        QCOMPARE(QFile::permissions(settings.fileName()) & others, QFile::Permissions());
    }

    void AnotherUserSignsIn()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        // The week can have days that are only read now.
        planner.Click("Week");
        QVERIFY(planner.WaitUntilIdle());
        ChangeUser(planner, RunningPlanner::Student);
        QVERIFY(!planner.Run("appData.showedUsername").toString().isEmpty());
        QVERIFY(!planner.Texts().contains("Katrien Maes") && !planner.Shows("Kies agenda..."));
        QVERIFY(planner.Shows("<b>Nederlands"));
        // His keys go to the week, and not to what the last user pressed.
        planner.Press(Qt::Key_End);
        planner.Settle();
        QCOMPARE(planner.Run("activeFocusItem.text").toString(), "Buiten lessenrooster");
    }

    // Somebody else would take the day that was left for today, and register attendance there.
    void OnlyTheSameUserKeepsTheDay()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        const std::pair<RunningPlanner::Account, QDate> next[] = {
            {RunningPlanner::Teacher, RunningPlanner::Monday()},
            {RunningPlanner::Student, QDate::currentDate()},
            {RunningPlanner::Parents, QDate::currentDate()},
        };
        for (const auto& [account, day] : next) {
            planner.ShowDate(RunningPlanner::Monday());
            ChangeUser(planner, account);
            QCOMPARE(planner.MainWindow().GetCurrentDate(), day);
        }
    }

    void BeingSignedOutLosesNothing()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        for (const char* text : {"Buiten lessenrooster", "Nieuw", "Notitie"})
            planner.Click(text);
        planner.Type("half getypt");
        QVERIFY(planner.school.Command("fail sign-out:1"));
        bool wasAsked = false;
        const auto answer = [&] {
            wasAsked = planner.keyStore.secrets.isEmpty();
            planner.FillInLogin(RunningPlanner::Teacher);
        };
        planner.Answering(Dialog, answer, [&] {
            planner.Hub().RunOnWorker([&] { planner.Hub().GetWorkerDo().DownloadTables(); });
            Screen::WaitFor([&] { return wasAsked; });
        });
        QVERIFY(wasAsked && planner.WaitUntilIdle());
        QVERIFY(planner.Shows("half getypt"));
    }

private:
    static void ChangeUser(RunningPlanner& planner, const RunningPlanner::Account& next)
    {
        const auto signOut = [&] {
            planner.Click("Afsluiten/Uitloggen");
            planner.Click("Uitloggen");
        };
        planner.Answering(
            Dialog, [&] { planner.FillInLogin(next); }, signOut);
        QVERIFY(planner.WaitUntilIdle());
    }

    static constexpr char Dialog[] = "PasswordDialog.qml";
};

ZN_TEST(SignInTest)
#include "SignInTest.moc"
