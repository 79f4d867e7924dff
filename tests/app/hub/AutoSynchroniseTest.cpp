#include "app/hub/support/HubFixture.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "store/tables/CPropertyLite.h"
#include "support/TestMain.h"

#include <QTest>

namespace {

const QString Upload = "upload 4711";
const QString Download = "sync 4711 mode 2 user 7";

} // namespace

// Tests the timers of the synchronisation, also while another program is in front.
class AutoSynchroniseTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void RestsWhileDisabled();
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

ZN_TEST(AutoSynchroniseTest)
#include "AutoSynchroniseTest.moc"
