#include "app/hub/support/HubFixture.h"
#include "app/settings/CProperty.h"
#include "model/people/CStudent.h"
#include "store/tables/CPropertyLite.h"
#include "support/TestMain.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QSemaphore>
#include <QTest>

#include <atomic>
#include <functional>

using namespace Zadeve;

using HubAction = std::function<void(HubFixture&)>;
Q_DECLARE_METATYPE(HubAction)

namespace {

const QDate Monday(2026, 9, 7);

bool WaitFor(const std::function<bool()>& isReached)
{
    return QTest::qWaitFor(isReached, 60000);
}

void ChooseStudent(HubFixture& fixture)
{
    CPropertyRecord rights;
    rights.schoolOptions = 4;
    fixture.hub->GetProperties().TakeOver(rights);
    CStudent student;
    student.id = 12;
    QVERIFY(fixture.hub->ShowStudent(&student));
}

void LeafToUnreadDay(HubFixture& fixture)
{
    fixture.service->readRange = CValidItemDate::MakeEmpty();
    fixture.hub->GetDay(Monday);
}

void PrintStudent(HubFixture& fixture)
{
    fixture.hub->DownloadAgenda({UserType::Student, 12, NoID}, Monday.startOfDay());
}

void DownloadInBackground(HubFixture& fixture)
{
    fixture.hub->RunTask(fixture.service->CreateDownloadExternalTests(1));
}

void UploadInBackground(HubFixture& fixture)
{
    fixture.hub->RequestUpload();
}

void LoadWithStoredLogin(HubFixture& fixture)
{
    fixture.hub->SetUserDataReady(false);
    fixture.hub->LoadData(true);
}

} // namespace

// Whoever waits for worker B can get out.
class HubWaitTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void BackgroundTransfersGiveWay_data();
    void BackgroundTransfersGiveWay();
    void CancelStopsOneDownload();
    void AWeekWaitsOnceForASilentService();
    void TellsOnceThatAnAgendaWasNeverRead();
};

void HubWaitTest::BackgroundTransfersGiveWay_data()
{
    QTest::addColumn<HubAction>("background");
    QTest::addColumn<QString>("transfer");
    QTest::addColumn<HubAction>("awaited");
    const auto row = [](const char* name, HubAction background, const char* transfer, HubAction awaited) {
        QTest::newRow(name) << background << transfer << awaited;
    };
    row("a download, to a student", DownloadInBackground, "mode 2 user 7", ChooseStudent);
    row("an upload, to a day", UploadInBackground, "upload", LeafToUnreadDay);
    row("the start's download, to printing", LoadWithStoredLogin, "mode 0 user 7", PrintStudent);
}

void HubWaitTest::BackgroundTransfersGiveWay()
{
    QFETCH(HubAction, background);
    QFETCH(QString, transfer);
    QFETCH(HubAction, awaited);
    std::atomic<bool> hasHung{false};
    std::atomic<bool> wasAwaited{false};
    HubFixture fixture;
    QVERIFY(fixture.Load());
    const auto hangOnce = [&] {
        if (!hasHung.exchange(true))
            fixture.service->WaitForStop();
        else if (fixture.service->host.IsAwaited() && !fixture.service->host.IsStopRequested())
            wasAwaited = true;
    };
    fixture.service->synchronize = [=](CZadeveSqLiteDB&) {
        hangOnce();
        return SyncTables();
    };
    fixture.service->upload = [=](CZadeveSqLiteDB&) {
        hangOnce();
        return SyncResult::Failed;
    };
    background(fixture);
    QVERIFY(WaitFor([&] { return hasHung.load(); }));
    fixture.log.Take();

    awaited(fixture);
    QVERIFY(WaitFor([&] { return wasAwaited.load(); }));
    QVERIFY2(WaitFor([&] { return !fixture.log.Take().filter(transfer).isEmpty(); }), "It is made up for");
}

void HubWaitTest::CancelStopsOneDownload()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    fixture.service->synchronize = [&](CZadeveSqLiteDB&) {
        QMetaObject::invokeMethod(fixture.hub.get(), &CAppData::CancelDownloadAgenda);
        fixture.service->WaitForStop();
        return SyncTables();
    };
    PrintStudent(fixture);

    QList<bool> stops;
    fixture.service->synchronize = [&](CZadeveSqLiteDB&) {
        stops.append(fixture.service->host.IsStopRequested());
        return SyncTables();
    };
    fixture.hub->RunOnWorker([&] { fixture.service->host.DownloadTables(); });
    PrintStudent(fixture);
    QCOMPARE(stops, QList<bool>({false, false}));
}

void HubWaitTest::AWeekWaitsOnceForASilentService()
{
    QSemaphore isAsked;
    int waits = 0;
    HubFixture fixture;
    QVERIFY(fixture.Load());
    fixture.service->readRange = CValidItemDate::MakeEmpty();
    fixture.service->synchronize = [&](CZadeveSqLiteDB&) {
        if (!fixture.service->host.IsStopRequested() && ++waits == 1)
            isAsked.acquire();
        return SyncTables{{}, {TableNumber::Info}, true};
    };
    for (int day = 0; day < 5; ++day)
        fixture.hub->GetDay(Monday.addDays(day));
    isAsked.release();
    fixture.hub->RunOnWorker([] {});
    QCOMPARE(waits, 1);
    QVERIFY(fixture.hub->IsUserDataReady());
}

void HubWaitTest::TellsOnceThatAnAgendaWasNeverRead()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    fixture.hub->GetDay(Monday);
    for (const int id : {12, 13, 14})
        fixture.service->host.GetFailedTables().Note({UserType::Student, id, NoID}, Monday.startOfDay(),
            TableNumber::Info, CFailedTables::Outcome::FailedUnread);
    const auto countNewsAfter = [&](const char* lastDownload) {
        const bool isOver = WaitFor([&] { return fixture.log.Count(lastDownload) > 0; });
        fixture.hub->RunOnWorker([] {});
        QCoreApplication::processEvents();
        return isOver ? fixture.log.Take().count("news Downloaden mislukte") : -1;
    };
    ChooseStudent(fixture);
    QCOMPARE(countNewsAfter("sync 4711 mode 1 user 12"), 1);
    LeafToUnreadDay(fixture);
    QCOMPARE(countNewsAfter("sync 4711 mode 1 user 12"), 0);

    // The neighbours are fetched unseen, but a class agenda shows their infos.
    CStudent student;
    student.id = 13;
    fixture.hub->DownloadStudent(&student);
    QCOMPARE(countNewsAfter("sync 4711 mode 1 user 13"), 0);
    constexpr int course = 5;
    fixture.hub->DownloadStudent(&student, course);
    student.id = 14;
    fixture.hub->DownloadStudent(&student, course);
    QCOMPARE(countNewsAfter("sync 4711 mode 1 user 14"), 1);
}

ZN_TEST(HubWaitTest)
#include "HubWaitTest.moc"
