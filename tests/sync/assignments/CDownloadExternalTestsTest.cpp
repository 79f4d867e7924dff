#include "support/TestMain.h"
#include "sync/assignments/CDownloadExternalTests.h"
#include "sync/support/SignedInPlanner.h"

class CDownloadExternalTestsTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void initTestCase() { QVERIFY(m_school.Start()); }
    void ReadsAllTablesWhenTheServiceIsDone();
    void EndsWhenACheckFails();

private:
    // Runs the tasks that come, one after the other, until the action is free again.
    static void RunToTheEnd(FakeSyncHost& host, int teacher);

    SampleSchool m_school;
};

void CDownloadExternalTestsTest::RunToTheEnd(FakeSyncHost& host, int teacher)
{
    host.RunTask(std::make_unique<CDownloadExternalTests>(host, teacher, 10));
    while (!host.events.contains("idle")) {
        QTRY_VERIFY(!host.tasks.empty());
        const std::unique_ptr<CWorkerTask> task = std::move(host.tasks.front());
        host.tasks.erase(host.tasks.begin());
        task->Run();
    }
}

void CDownloadExternalTestsTest::ReadsAllTablesWhenTheServiceIsDone()
{
    SignedInPlanner planner;
    SchoolLog log(m_school);
    RunToTheEnd(planner.host, planner.host.identity.login.kwotelTeacherID);
    QCOMPARE(planner.host.events, (QStringList{"download", "idle"}));
    const QList<QByteArray> requests = log.Take();
    QCOMPARE(requests.size(), 3);
    QVERIFY(!requests.first().endsWith("&CheckFinished") && requests.last().endsWith("&CheckFinished"));
}

void CDownloadExternalTestsTest::EndsWhenACheckFails()
{
    SignedInPlanner planner;
    QVERIFY(m_school.Command("fail cut@external:2"));
    SchoolLog log(m_school);
    RunToTheEnd(planner.host, planner.host.identity.login.kwotelTeacherID);
    QCOMPARE(planner.host.events, (QStringList{"download", "idle"}));
    QCOMPARE(log.Take().size(), 2);
}

ZN_TEST(CDownloadExternalTestsTest)
#include "CDownloadExternalTestsTest.moc"
