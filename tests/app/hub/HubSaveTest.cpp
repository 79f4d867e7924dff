#include "app/hub/support/HubFixture.h"
#include "app/settings/CProperty.h"
#include "model/info/CInfo.h"
#include "model/people/CShowedUser.h"
#include "model/people/CStudent.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "store/tables/CPropertyLite.h"
#include "support/FakeServices.h"
#include "support/TestMain.h"
#include "sync/update/CZadeveUpdater.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QFile>
#include <QTemporaryDir>
#include <QTest>

namespace {

const QString FailedSave = "message Opslaan is mislukt.";
const QString FailedBackgroundSave = "news Opslaan is mislukt.";

bool Run(const QString& sql)
{
    return CZadeveSqLiteDB::GetCurrent()->Execute(sql);
}
bool SetReadOnly(bool isReadOnly)
{
    return Run(QString("PRAGMA query_only = %1;").arg(isReadOnly));
}

// Notes what the database holds at the moment that the upgrade service would get its installer.
class RefusingServices : public FakeServices
{
public:
    RefusingServices() { services["ZentaUpgrader"] = {}; }

    Error Start(const QString&) override
    {
        storedAtStart.append(HubFixture::ReadStoredTexts());
        return Refused;
    }

    QList<QStringList> storedAtStart;
};

} // namespace

// Saves don't depend on the network, and one that fails is told.
class HubSaveTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void SavesWhileADownloadHangs();
    void TellsOfABackgroundFailureOnce();
    void TellsEveryCommandThatItFailed();
    void TellsWhenTheTablesCantBeCleared();
    void AnUpdateWaitsForTheSave();
};

void HubSaveTest::SavesWhileADownloadHangs()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    for (auto property : {CPropertyLite::Property::UploadIntervalHigh, CPropertyLite::Property::UploadIntervalLow})
        QVERIFY(CPropertyLite().WriteProperty(property, 1000));
    fixture.service->synchronize = [&](CZadeveSqLiteDB&) {
        fixture.service->WaitForStop();
        return SyncTables();
    };
    fixture.hub->SetUserDataReady(false);
    fixture.hub->LoadData(true);
    QTRY_VERIFY(fixture.hub->IsUserDataReady());

    fixture.TypeInfo("half")->SetEditing(true);
    fixture.TypeInfo("klaar");
    QTRY_COMPARE(HubFixture::ReadStoredTexts(), QStringList("klaar"));
}

void HubSaveTest::TellsOfABackgroundFailureOnce()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    for (int failures = 1; failures <= 2; ++failures) {
        fixture.TypeInfo(QString::number(failures));
        QVERIFY(SetReadOnly(true));
        fixture.hub->RequestUpload();
        fixture.hub->RunOnWorker([] {});
        fixture.hub->SaveInBackground();
        fixture.hub->AddUpdatedTables({TableNumber::Info});
        fixture.hub->GetDay(QDate(2026, 9, 7));
        fixture.hub->EndRefusedLogin(fixture.login->GetLoginData());
        QCoreApplication::processEvents();
        QCOMPARE(fixture.log.Count(FailedBackgroundSave), failures);
        QVERIFY(SetReadOnly(false));
        fixture.hub->SaveInBackground();
    }
    QCOMPARE(HubFixture::ReadStoredTexts(), QStringList({"1", "2"}));
}

void HubSaveTest::TellsEveryCommandThatItFailed()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    CPropertyRecord rights;
    rights.schoolOptions = 4;
    fixture.hub->GetProperties().TakeOver(rights);
    Zadeve::CStudent student;
    fixture.hub->GetShowedUser()->ShowStudent(12);
    fixture.TypeInfo("blijft");
    QVERIFY(SetReadOnly(true));
    fixture.login->nextSchoolID = HubFixture::OtherSchoolID;
    fixture.log.Take();

    CAppData& hub = *fixture.hub;
    const std::function<void()> commands[] = {[&] { hub.SwitchLogin(); }, [&] { hub.ReDownloadTables(); },
        [&] { hub.ShowStudent(&student); }, [&] { hub.ShowOwn(); }, [&] { hub.copy(); }};
    for (const auto& command : commands) {
        command();
        QCOMPARE(fixture.log.Take(), QStringList(FailedSave));
    }

    QVERIFY(SetReadOnly(false));
    fixture.EndHub();
    QCOMPARE(HubFixture::ReadStoredTexts(), QStringList("blijft"));
}

void HubSaveTest::TellsWhenTheTablesCantBeCleared()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    QVERIFY(Run("ALTER TABLE Room RENAME TO Elsewhere;"));
    fixture.log.Take();
    fixture.hub->ReDownloadTables();
    QTRY_COMPARE(fixture.log.Count("ready"), 1);
    QCOMPARE(fixture.log.Count(FailedSave), 1);
}

void HubSaveTest::AnUpdateWaitsForTheSave()
{
    const QTemporaryDir folder;
    CUpgradePlaces places;
    places.downloads = folder.path();
    places.common = folder.path();
    places.signer = folder.filePath("nobody.pem");
    QVERIFY(QFile(folder.filePath("new")).open(QFile::WriteOnly));
    HubFixture fixture;
    QVERIFY(fixture.Load());
    RefusingServices services;
    CZadeveUpdater updater(fixture.hub->GetSyncHost(), services, places);
    const CStoredInstaller installer(places.downloads, updater.GetCurrentVersion());
    installer.Store("new", "2.0.0.0", CStoredInstaller::ForService);
    const auto install = [&] { return updater.InstallNewVersion() && fixture.hub->RunOnWorker([] {}); };
    fixture.TypeInfo("getypt")->SetEditing(true);
    fixture.log.Take();

    QVERIFY(SetReadOnly(true) && install());
    QCOMPARE(fixture.log.Take(), QStringList(FailedSave));
    QVERIFY(services.storedAtStart.isEmpty() && !QFile::exists(places.GetDropPath()));

    // The service can't be started, and the planner refuses the unsigned installer.
    QVERIFY(SetReadOnly(false) && install());
    QCOMPARE(services.storedAtStart, QList<QStringList>{{"getypt"}});
    QCOMPARE(fixture.log.Take(), QStringList("news Fout tijdens update"));
    QCOMPARE(fixture.window.workingMessage, QString());

    // The watcher of the service calls this right before it starts the next planner.
    fixture.TypeInfo("nog later");
    fixture.hub->GetSyncHost().PrepareForClose(false);
    QCOMPARE(HubFixture::ReadStoredTexts(), QStringList({"getypt", "nog later"}));
}

ZN_TEST(HubSaveTest)
#include "HubSaveTest.moc"
