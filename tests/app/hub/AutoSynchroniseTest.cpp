#include "app/hub/support/HubFixture.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "store/tables/CPropertyLite.h"
#include "support/TestMain.h"

#include <QCoreApplication>
#include <QTest>

#include <atomic>

#include <dlfcn.h>
#include <sys/time.h>

namespace {

std::atomic<int> secondsAsleep{0};

const QString Upload = "upload 4711";
const QString Download = "sync 4711 mode 2 user 7";

} // namespace

// Qt takes the clock from this function. It goes on by secondsAsleep while the timers stand still, as in a sleep.
extern "C" int gettimeofday(timeval* time, void* zone) noexcept
{
    static const auto next = reinterpret_cast<decltype(&gettimeofday)>(dlsym(RTLD_NEXT, "gettimeofday"));
    const int result = next(time, zone);
    time->tv_sec += secondsAsleep;
    return result;
}

// Tests the timers of the synchronisation, also while another program is in front.
class AutoSynchroniseTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void RestsWhileDisabled();
    void TellsOnceThatItIsCutOff();
    void MakesUpForASleep();
};

void AutoSynchroniseTest::RestsWhileDisabled()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    for (auto property : {CPropertyLite::Property::DownloadIntervalHigh, CPropertyLite::Property::DownloadIntervalLow,
             CPropertyLite::Property::UploadIntervalHigh, CPropertyLite::Property::UploadIntervalLow})
        QVERIFY(CPropertyLite().WriteProperty(property, 1000));
    fixture.hub->SetUserDataReady(false);
    QVERIFY(fixture.Load());
    QTRY_VERIFY(fixture.log.Count(Upload) > 0 && fixture.log.Count(Download) > 0);

    fixture.hub->DisableAutoSynchronise(true);
    fixture.hub->RunOnWorker([] {});
    fixture.log.Take();
    fixture.hub->DisableAutoSynchronise(true);
    // Both timers are overdue by now. On a busy machine thread A may still have to notice that.
    QTest::qWait(2500);
    fixture.hub->RunOnWorker([] {});
    fixture.hub->RunOnWorker([] {});
    QCOMPARE(fixture.log.Take(), QStringList());

    // Enabling makes up for the missed work at once, and only once.
    fixture.hub->DisableAutoSynchronise(false);
    fixture.hub->DisableAutoSynchronise(false);
    fixture.hub->RunOnWorker([] {});
    QCOMPARE(fixture.log.Take(), QStringList({Upload, Download}));
    QTRY_VERIFY(fixture.log.Count(Upload) > 0 && fixture.log.Count(Download) > 0);
}

void AutoSynchroniseTest::TellsOnceThatItIsCutOff()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    bool isCutOff = false;
    fixture.service->upload = [&](CZadeveSqLiteDB&) { return isCutOff ? SyncResult::Failed : SyncResult::Success; };
    fixture.service->synchronize = [&](CZadeveSqLiteDB&) {
        return isCutOff ? SyncTables{{}, {TableNumber::Info}} : SyncTables();
    };
    const auto download = [&] { fixture.service->host.DownloadTables(); };
    const struct
    {
        QString news;
        std::function<void()> run;
    } exchanges[] = {{"news Uploaden van gegevens is mislukt.", [&] { fixture.hub->RequestUpload(); }},
        {"news Downloaden mislukte", [&] { fixture.hub->RunOnWorker(download); }}};
    for (const auto& exchange : exchanges) {
        QList<int> news;
        for (const bool fails : {true, false, true, true, true, false, true, true, false}) {
            isCutOff = fails;
            exchange.run();
            fixture.hub->RunOnWorker([] {});
            QCoreApplication::processEvents();
            news.append(fixture.log.Count(exchange.news));
        }
        QCOMPARE(news, QList<int>({0, 0, 0, 1, 1, 1, 1, 2, 2}));
    }
}

void AutoSynchroniseTest::MakesUpForASleep()
{
    HubFixture fixture;
    QVERIFY(fixture.Load());
    fixture.service->upload = [](CZadeveSqLiteDB&) { return SyncResult::Failed; };
    fixture.log.Take();
    secondsAsleep = 3600;
    constexpr int longestWait = 30000;
    QTRY_VERIFY_WITH_TIMEOUT(fixture.log.Count(Download) > 0, longestWait);
    QCOMPARE(fixture.log.Take(), QStringList({Upload, Download}));
    // The network may need some minutes to come back.
    fixture.hub->RequestUpload();
    fixture.hub->RequestUpload();
    fixture.hub->RunOnWorker([] {});
    QCoreApplication::processEvents();
    QCOMPARE(fixture.log.Take(), QStringList({Upload, Upload}));
}

ZN_TEST(AutoSynchroniseTest)
#include "AutoSynchroniseTest.moc"
