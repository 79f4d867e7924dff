#include "app/hub/support/HubFixture.h"
#include "app/settings/CProperty.h"
#include "model/agenda/CDay.h"
#include "model/info/CInfo.h"
#include "model/info/CInfos.h"
#include "model/people/CShowedUser.h"
#include "model/people/CStudent.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "store/tables/CPropertyLite.h"
#include "support/TestMain.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QDir>
#include <QScopeGuard>
#include <QSettings>
#include <QTemporaryDir>
#include <QTest>

namespace {

const QString FailedSave = "message Opslaan is mislukt.";
const QString FailedUpload = "ask Uploaden van gegevens is mislukt.";

bool Run(const QString& sql)
{
    return CZadeveSqLiteDB::GetCurrent()->Execute(sql);
}

} // namespace

// Tests the steps that change the login, the data or whose agenda is shown.
class HubStepTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void SwitchesLoginBehindARun();
    void KeepsWhatCouldNotBeSaved();
    void SignsARefusedLoginOut();
    void ReadsEverythingAgainOnceAllIsSent();
    void ResetsToFactorySettings();
    void ResetsAtTheSignInDialog();
    void ShowsAStudent();
    void TakesUpdatedTablesOverWithTheNextDay();
    void DownloadsADayThatIsNotThere();
};

void HubStepTest::SwitchesLoginBehindARun()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    fixture.TypeInfo("school 4711");
    fixture.service->synchronize = [&](CZadeveSqLiteDB&) {
        fixture.service->WaitForStop();
        return SyncTables();
    };
    QCOMPARE(fixture.hub->GetDay(QDate(2026, 9, 7))->metaObject()->className(), "Zadeve::CDay");
    fixture.log.Take();
    fixture.hub->RunTask(fixture.service->CreateDownloadExternalTests(1));
    QTRY_VERIFY(fixture.log.Count("sync 4711 mode 2 user 7") == 1);

    CPropertyRecord settings;
    settings.schoolOptions = 4;
    settings.uploadIntervalHigh = settings.uploadIntervalLow = 1000000;
    fixture.hub->GetProperties().TakeOver(settings);
    const QVariant account = fixture.hub->property("account");
    fixture.login->nextSchoolID = HubFixture::OtherSchoolID;
    fixture.login->whileAsking = [&] {
        QVERIFY(!fixture.hub->IsLoggedIn());
        // Neither a timer nor a task begins anything before the new load.
        fixture.log.Take();
        fixture.hub->RequestUpload();
        fixture.hub->RunOnWorker([&] { fixture.service->host.DownloadTables(); });
        QCOMPARE(fixture.log.Take(), QStringList());
        fixture.service->synchronize = nullptr;
    };
    fixture.hub->SwitchLogin();
    QTRY_COMPARE(fixture.log.Count("check"), 1);
    QCOMPARE(fixture.log.Take(), QStringList({"sync 4712 mode 0 user 7", "ready", "check"}));
    QVERIFY2(fixture.hub->property("account") != account, "only the id of the user is the same");
    // This school has set nothing.
    QCOMPARE(fixture.hub->GetProperties().GetSchoolOptions(), 0);
    QCOMPARE(fixture.hub->GetUploadInterval(), 180000);
    fixture.TypeInfo("school 4712");
    fixture.EndHub();
    QCOMPARE(HubFixture::ReadStoredTexts(HubFixture::SchoolID), QStringList("school 4711"));
    QCOMPARE(HubFixture::ReadStoredTexts(HubFixture::OtherSchoolID), QStringList("school 4712"));
}

void HubStepTest::KeepsWhatCouldNotBeSaved()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    Zadeve::CInfo* const info = fixture.TypeInfo("blijft");
    QVERIFY(Run("ALTER TABLE Info RENAME TO Elsewhere;"));
    fixture.login->nextSchoolID = HubFixture::OtherSchoolID;
    fixture.log.Take();

    fixture.hub->SwitchLogin();
    QCOMPARE(fixture.log.Count(FailedSave), 1);
    QCOMPARE(fixture.hub->GetAppLogin().GetSchoolID(), HubFixture::SchoolID);
    QVERIFY(fixture.hub->IsUserDataReady());
    fixture.hub->ReDownloadTables();
    QCOMPARE(fixture.log.Count(FailedSave), 2);

    QVERIFY(Run("ALTER TABLE Elsewhere RENAME TO Info;"));
    QVERIFY(info->IsModified());
    fixture.EndHub();
    QCOMPARE(HubFixture::ReadStoredTexts(), QStringList("blijft"));
}

void HubStepTest::SignsARefusedLoginOut()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    const CLoginData refused = fixture.login->GetLoginData();
    CLoginData former = refused;
    former.schoolID = HubFixture::OtherSchoolID;
    fixture.TypeInfo("bewaard");
    fixture.log.Take();

    fixture.service->host.EndRefusedLogin(former);
    QCoreApplication::processEvents();
    QCOMPARE(fixture.log.Take(), QStringList());

    // While the data are not ready, ending the refused login is put off.
    fixture.login->nextSchoolID = HubFixture::OtherSchoolID;
    fixture.hub->SetUserDataReady(false);
    fixture.service->host.EndRefusedLogin(refused);
    QCoreApplication::processEvents();
    QCOMPARE(fixture.hub->GetAppLogin().GetSchoolID(), HubFixture::SchoolID);
    fixture.hub->SetUserDataReady(true);
    QTRY_COMPARE(fixture.log.Count("check"), 1);
    QCOMPARE(fixture.log.Count("upload 4711"), 0);
    QCOMPARE(fixture.hub->GetAppLogin().GetSchoolID(), HubFixture::OtherSchoolID);
    fixture.EndHub();
    QCOMPARE(HubFixture::ReadStoredTexts(), QStringList("bewaard"));
}

void HubStepTest::ReadsEverythingAgainOnceAllIsSent()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    fixture.TypeInfo("verstuurd");
    SyncResult result = SyncResult::Failed;
    fixture.service->upload = [&](CZadeveSqLiteDB& database) {
        if (result == SyncResult::Success)
            static_cast<void>(database.Execute("UPDATE Info SET ChangedMode = 2;"));
        return result;
    };
    fixture.log.Take();
    fixture.hub->ReDownloadTables();
    QCOMPARE(fixture.log.Take(), QStringList({"not ready", "upload 4711", FailedUpload, "ready"}));
    QCOMPARE(fixture.hub->GetInfos()->GetCount(), 1);

    // Offline the agenda stays, also when there is nothing to send.
    result = SyncResult::NotDone;
    fixture.login->isAccepted = false;
    fixture.hub->ReDownloadTables();
    QCOMPARE(fixture.log.Take(), QStringList({"not ready", "upload 4711", "message Downloaden mislukte", "ready"}));
    QCOMPARE(fixture.hub->GetInfos()->GetCount(), 1);

    result = SyncResult::Success;
    fixture.hub->ReDownloadTables();
    QTRY_COMPARE(fixture.log.Count("check"), 1);
    QCOMPARE(fixture.log.Take(),
        QStringList({"not ready", "upload 4711", "sync 4711 mode 0 user 7", "ready", "check"}));
    fixture.EndHub();
    QCOMPARE(HubFixture::ReadStoredTexts(), QStringList());
}

void HubStepTest::ResetsToFactorySettings()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    QSettings().setValue("Style", 1);
    // A failed save doesn't stop the reset.
    QVERIFY(Run("PRAGMA query_only = 1;"));
    fixture.hub->FactoryReset();
    QVERIFY(!QDir(CAppData::GetUserDataPath(HubFixture::SchoolID)).exists());
    QVERIFY(QSettings().allKeys().isEmpty());
    QVERIFY(!fixture.hub->IsLoggedIn());
}

void HubStepTest::ResetsAtTheSignInDialog()
{
    {
        HubFixture afterLogout;
        QVERIFY(afterLogout.Load());
        const QString folder = afterLogout.hub->GetUserDataPath();
        afterLogout.login->whileAsking = [&] { afterLogout.hub->FactoryReset(); };
        afterLogout.hub->SwitchLogin();
        QVERIFY(!QDir(folder).exists());
    }

    // Without a login and a database no folder is removed, least of all the working folder.
    const QTemporaryDir working;
    const auto goBack = qScopeGuard([before = QDir::currentPath()] { QDir::setCurrent(before); });
    QVERIFY(QDir::setCurrent(working.path()) && QDir().mkdir("own"));
    HubFixture atTheStart;
    atTheStart.hub->FactoryReset();
    QVERIFY(QDir(working.filePath("own")).exists());
}

void HubStepTest::ShowsAStudent()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    Zadeve::CStudent student;
    student.id = 12;
    QVERIFY(!fixture.hub->ShowStudent(&student));
    CPropertyRecord rights;
    rights.schoolOptions = 4;
    fixture.hub->GetProperties().TakeOver(rights);
    fixture.TypeInfo("eigen");
    fixture.log.Take();

    QVERIFY(fixture.hub->ShowStudent(&student));
    QTRY_COMPARE(fixture.log.Count("sync 4711 mode 1 user 12"), 1);
    QCOMPARE(fixture.log.Take(),
        QStringList({"not ready", "upload 4711", "sync 4711 mode 0 user 12", "ready", "sync 4711 mode 1 user 12"}));
    QVERIFY(!fixture.hub->IsShowOwn());
    QCOMPARE(fixture.hub->GetInfos()->GetCount(), 0);

    fixture.hub->ShowOwn();
    QVERIFY(fixture.hub->IsShowOwn());
    QCOMPARE(HubFixture::ReadStoredTexts(), QStringList("eigen"));
    QCOMPARE(fixture.log.Take(), QStringList({"not ready", "ready"}));
}

void HubStepTest::TakesUpdatedTablesOverWithTheNextDay()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    fixture.log.Take();
    fixture.hub->AddUpdatedTables({TableNumber::Info, TableNumber::Room});
    QCOMPARE(fixture.log.Take(), QStringList("new infos"));

    // Rooms wait until the own agenda is shown again.
    fixture.hub->GetShowedUser()->ShowStudent(12);
    QVERIFY(Run("INSERT INTO Room (ID, Name) VALUES (3, 'L3');"));
    fixture.hub->GetDay(QDate(2026, 9, 7));
    QCoreApplication::processEvents();
    QCOMPARE(fixture.log.Take(), QStringList({"not ready", "ready"}));
    QCOMPARE(fixture.hub->GetRoom(3), nullptr);

    fixture.hub->ShowOwn();
    fixture.log.Take();
    fixture.TypeInfo("blijft");
    fixture.hub->GetDay(QDate(2026, 9, 7));
    QCoreApplication::processEvents();
    QCOMPARE(fixture.log.Take(), QStringList({"not ready", "ready"}));
    QVERIFY(fixture.hub->GetRoom(3));
    fixture.hub->GetDay(QDate(2026, 9, 8));
    QCoreApplication::processEvents();
    QCOMPARE(fixture.log.Take(), QStringList());
    fixture.EndHub();
    QCOMPARE(HubFixture::ReadStoredTexts(), QStringList("blijft"));
}

void HubStepTest::DownloadsADayThatIsNotThere()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    fixture.log.Take();
    fixture.service->readRange = Zadeve::CValidItemDate::MakeEmpty();
    QVERIFY(fixture.hub->GetDay(QDate(2026, 9, 7)));
    QTRY_COMPARE(fixture.log.Count("ready"), 1);
    QCOMPARE(fixture.log.Count("sync 4711 mode 1 user 7"), 1);
    fixture.log.Take();
    fixture.hub->GetDay(QDate(2026, 9, 7));
    QCoreApplication::processEvents();
    QCOMPARE(fixture.log.Take(), QStringList());
}

ZN_TEST(HubStepTest)
#include "HubStepTest.moc"
