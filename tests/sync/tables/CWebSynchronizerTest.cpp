#include "store/support/TestDatabase.h"
#include "support/SampleSchool.h"
#include "support/TestMain.h"
#include "sync/request/CWebLogin.h"
#include "sync/support/FakeSyncHost.h"
#include "sync/tables/CWebSynchronizer.h"
#include "sync/tables/CWebSynchronizerNotifier.h"

#include <QSignalSpy>

// A whole planner's conversation with the sample school.
class CWebSynchronizerTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void initTestCase();
    void init();

    void ReadsASchoolOnceAndThenWhatIsNew();

private:
    SyncTables Run(SyncMode mode) { return CWebSynchronizer(m_host, *m_store, m_host.identity, 1).Synchronize(COleDateTime::Now(), mode); }
    // The requests since the last call.
    QList<QByteArray> TakeRequests();

    SampleSchool m_school;
    FakeSyncHost m_host;
    std::unique_ptr<TestDatabase> m_store;
    int m_requestsSeen = 0;
};

void CWebSynchronizerTest::initTestCase()
{
    QVERIFY(m_school.Start());
    m_host.SetLogin("leerkracht", "krijtbord");
    QCOMPARE(CWebLogin().Login(m_host.identity.login), SyncResult::Success);
    m_host.ShowOwn();
}

void CWebSynchronizerTest::init()
{
    m_store = std::make_unique<TestDatabase>();
    TakeRequests();
}

QList<QByteArray> CWebSynchronizerTest::TakeRequests()
{
    const QList<QByteArray> all = m_school.ReadStateFile("requests.log").trimmed().split('\n');
    const QList<QByteArray> requests = all.mid(m_requestsSeen);
    m_requestsSeen = all.size();
    return requests;
}

void CWebSynchronizerTest::ReadsASchoolOnceAndThenWhatIsNew()
{
    CWebSynchronizerNotifier notifier;
    CWebSynchronizerNotifier::SetCurrent(&notifier);
    const QSignalSpy updates(&notifier, &CWebSynchronizerNotifier::TablesUpdated);
    const QSignalSpy progress(&notifier, &CWebSynchronizerNotifier::Progress);
    const SyncTables first = Run(SyncMode::NotRead);
    qDebug() << first.failed.size() << first.updated.size() << updates.size() << progress.size();
    for (const char* table : {"Student", "Course", "CourseSchedule", "Info", "InfoLink", "WeekTimeHour", "TableStatus", "Property"})
        qDebug() << table << m_store->Read(QString("SELECT count(*) FROM %1").arg(table));
    for (auto r : TakeRequests()) qDebug() << r;
    const SyncTables again = Run(SyncMode::NotRead);
    for (auto r : TakeRequests()) qDebug() << r;
    Run(SyncMode::Everything);
    for (auto r : TakeRequests()) qDebug() << r;
}

ZN_TEST(CWebSynchronizerTest)
#include "CWebSynchronizerTest.moc"
