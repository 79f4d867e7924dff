#include "support/TestMain.h"
#include "sync/assignments/CDownloadExternalTests.h"
#include "sync/support/SignedInPlanner.h"

class CDownloadExternalTestsTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void initTestCase() { QVERIFY(m_school.Start()); }
    void ReadsAllTablesAtTheEnd_data();
    void ReadsAllTablesAtTheEnd();
    void SendsNoCheckForAnotherLogin();
    void RepeatsARequestThatWasStopped();

private:
    static void RunFirstStep(FakeSyncHost& host);
    // Runs the tasks that come, one after the other, until the action is free again.
    static void RunToTheEnd(FakeSyncHost& host);
    // Returns "start" or "check" for each request since the last call.
    static QStringList TakeRequests(SchoolLog& log);

    SampleSchool m_school;
};

void CDownloadExternalTestsTest::RunFirstStep(FakeSyncHost& host)
{
    CDownloadExternalTests(host, host.identity.login.kwotelTeacherID, 10).Run();
}

void CDownloadExternalTestsTest::RunToTheEnd(FakeSyncHost& host)
{
    while (!host.events.contains("idle")) {
        QTRY_VERIFY(!host.tasks.empty());
        const std::unique_ptr<CWorkerTask> task = std::move(host.tasks.front());
        host.tasks.erase(host.tasks.begin());
        task->Run();
    }
}

QStringList CDownloadExternalTestsTest::TakeRequests(SchoolLog& log)
{
    QStringList requests;
    for (const QByteArray& request : log.Take())
        requests.append(request.endsWith("&CheckFinished") ? "check" : "start");
    return requests;
}

void CDownloadExternalTestsTest::ReadsAllTablesAtTheEnd_data()
{
    QTest::addColumn<QByteArray>("fault");
    QTest::addColumn<QStringList>("requests");
    QTest::addColumn<bool>("isFailure");
    QTest::newRow("a complete first reply") << QByteArray("none") << QStringList{"start"} << false;
    QTest::newRow("a lost first reply") << QByteArray("cut@external:1") << QStringList{"start", "check", "check"}
                                        << false;
    QTest::newRow("a check fails") << QByteArray("cut@external:2") << QStringList{"start", "check"} << true;
    QTest::newRow("a refusal") << QByteArray("sign-out@external:2") << QStringList{"start", "check"} << true;
}

void CDownloadExternalTestsTest::ReadsAllTablesAtTheEnd()
{
    QFETCH(QByteArray, fault);
    QFETCH(bool, isFailure);
    SignedInPlanner planner;
    QVERIFY(m_school.Command("fail " + fault));
    SchoolLog log(m_school);
    RunFirstStep(planner.host);
    RunToTheEnd(planner.host);
    QCOMPARE(planner.host.events,
        QStringList({"download", "idle"}) + (isFailure ? QStringList("failed") : QStringList()));
    QTEST(TakeRequests(log), "requests");
}

void CDownloadExternalTestsTest::SendsNoCheckForAnotherLogin()
{
    for (const CLoginData& next : {SignedInPlanner("leerling", "boekentas").host.identity.login, CLoginData()}) {
        SignedInPlanner planner;
        QVERIFY(m_school.Command("fail cut@external:1"));
        SchoolLog log(m_school);
        RunFirstStep(planner.host);
        planner.host.identity.login = next;
        RunToTheEnd(planner.host);
        QCOMPARE(planner.host.events, QStringList("idle"));
        QCOMPARE(TakeRequests(log), QStringList("start"));
    }
}

void CDownloadExternalTestsTest::RepeatsARequestThatWasStopped()
{
    SignedInPlanner planner;
    SchoolLog log(m_school);
    planner.host.isStopRequested = true;
    RunFirstStep(planner.host);
    planner.host.isStopRequested = false;
    QCOMPARE(planner.host.events, QStringList());
    RunToTheEnd(planner.host);
    QCOMPARE(planner.host.events, (QStringList{"download", "idle"}));
    QCOMPARE(TakeRequests(log).last(), "start");
}

ZN_TEST(CDownloadExternalTestsTest)
#include "CDownloadExternalTestsTest.moc"
