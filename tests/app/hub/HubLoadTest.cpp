#include "app/hub/support/HubFixture.h"
#include "support/TestMain.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QDir>
#include <QFile>
#include <QSignalSpy>
#include <QTest>
#include <QTimer>

// Tests how the hub opens the database and loads the agenda at the start.
class HubLoadTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void DownloadsBeforeShowingOnlyWhenThereIsNothing();
    void TakesOverAnOldDatabase();
    void EndsWithoutDatabase();
    void TellsOfFailedTables();
};

void HubLoadTest::DownloadsBeforeShowingOnlyWhenThereIsNothing()
{
    HubFixture offline;
    QCOMPARE(offline.hub->GetDay(QDate(2026, 9, 7)), nullptr);
    offline.service->synchronize = [](CZadeveSqLiteDB&) { return SyncTables{{}, {TableNumber::CourseSchedule}}; };
    QVERIFY(offline.Load(true));
    QCOMPARE(offline.log.Take().first(), "sync 4711 mode 0 user 7");
    offline.EndHub();

    HubFixture first(HubFixture::Folders::Kept);
    QVERIFY(first.Load(true));
    QCOMPARE(first.log.Take(), QStringList({"sync 4711 mode 0 user 7", "ready", "status 1", "check"}));
    first.EndHub();

    HubFixture second(HubFixture::Folders::Kept);
    QVERIFY(second.Load(true));
    QCOMPARE(second.log.Take(), QStringList({"ready", "sync 4711 mode 0 user 7", "status 1", "check"}));
}

void HubLoadTest::TakesOverAnOldDatabase()
{
    HubFixture fixture;
    const QString oldPath = CAppData::GetUserDataPath(HubFixture::SchoolID) + "/../Zadeve.4711.lpc";
    QVERIFY(fixture.Load());
    fixture.TypeInfo("bewaard");
    fixture.EndHub();
    QVERIFY(QFile::rename(HubFixture::DatabasePath(HubFixture::SchoolID), oldPath));

    HubFixture next(HubFixture::Folders::Kept);
    QVERIFY(next.Load());
    next.EndHub();
    QCOMPARE(HubFixture::ReadStoredTexts(), QStringList("bewaard"));
    QVERIFY(!QFile::exists(oldPath));
}

void HubLoadTest::EndsWithoutDatabase()
{
    HubFixture fixture;
    QVERIFY(QDir().mkpath(HubFixture::DatabasePath(HubFixture::SchoolID)));
    fixture.login->SignIn(HubFixture::SchoolID);
    QSignalSpy quits(qApp, &QCoreApplication::aboutToQuit);
    QTimer::singleShot(0, [&] { fixture.hub->LoadData(false); });
    QCoreApplication::exec();
    QCOMPARE(quits.size(), 1);
    QCOMPARE(fixture.log.Take(), QStringList("ask Zadeve wordt afgesloten wegens fout"));
}

void HubLoadTest::TellsOfFailedTables()
{
    HubFixture fixture;
    fixture.service->synchronize = [](CZadeveSqLiteDB&) { return SyncTables{{}, {TableNumber::Course}}; };
    QVERIFY(fixture.Load());
    QCOMPARE(fixture.log.Count("news Downloaden mislukte"), 1);
    QVERIFY(fixture.hub->IsUserDataReady());
}

ZN_TEST(HubLoadTest)
#include "HubLoadTest.moc"
