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
const QString FailedUpload = "news Uploaden van gegevens is mislukt.";
const QString FailedDownload = "news Downloaden mislukte";

// A hub that the web service doesn't answer while it is cut off.
struct CutOffFixture : HubFixture
{
    CutOffFixture()
    {
        service->upload = [this](CZadeveSqLiteDB&) { return isCutOff ? SyncResult::Failed : SyncResult::Success; };
        service->synchronize = [this](CZadeveSqLiteDB&) {
            return isCutOff ? SyncTables{{}, {TableNumber::Info}} : SyncTables();
        };
    }
    ~CutOffFixture() override { EndHub(); }
    void RunUpload()
    {
        hub->RequestUpload();
        Finish();
    }
    void RunDownload()
    {
        hub->RunOnWorker([this] { service->host.DownloadTables(); });
        Finish();
    }
    // Waits for the worker, and for what it tells the user.
    void Finish()
    {
        hub->RunOnWorker([] {});
        QCoreApplication::processEvents();
    }

    std::atomic<bool> isCutOff{false};
};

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
    void TellsOfDownloadsOnlyWhenUploadsWork();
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
    CutOffFixture fixture;
    QVERIFY(fixture.Load());
    const struct
    {
        QString news;
        void (CutOffFixture::*run)();
    } exchanges[] = {{FailedUpload, &CutOffFixture::RunUpload}, {FailedDownload, &CutOffFixture::RunDownload}};
    for (const auto& exchange : exchanges) {
        QList<int> news;
        for (const bool fails : {true, false, true, true, true, false, true, true, false}) {
            fixture.isCutOff = fails;
            (fixture.*exchange.run)();
            news.append(fixture.log.Count(exchange.news));
        }
        QCOMPARE(news, QList<int>({0, 0, 0, 1, 1, 1, 1, 2, 2}));
    }
}

// Whoever knows that nothing can be sent isn't told that nothing comes, and least of all when the network is back.
void AutoSynchroniseTest::TellsOfDownloadsOnlyWhenUploadsWork()
{
    CutOffFixture fixture;
    QVERIFY(fixture.Load());
    fixture.isCutOff = true;
    for (int i = 0; i < 2; ++i) {
        fixture.RunUpload();
        fixture.RunDownload();
    }
    QCOMPARE(fixture.log.Count(FailedUpload), 1);
    fixture.isCutOff = false;
    fixture.RunUpload();
    QCOMPARE(fixture.log.Count(FailedDownload), 0);
    fixture.isCutOff = true;
    fixture.RunDownload();
    QCOMPARE(fixture.log.Count(FailedDownload), 1);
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
