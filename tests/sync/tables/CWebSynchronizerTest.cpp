#include "platform/files/PrivateFolder.h"
#include "store/database/Tables.h"
#include "support/TestMain.h"
#include "sync/support/SignedInPlanner.h"
#include "sync/tables/CWebSynchronizerNotifier.h"
#include "sync/tables/SyncTables.h"

#include <QSignalSpy>

#include <sqlite3.h>

#include <atomic>
#include <thread>

using Tables = QList<TableNumber>;

class CWebSynchronizerTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void initTestCase() { QVERIFY(m_school.Start()); }
    void cleanup() { m_school.Command("fail none"); }

    void ReadsASchoolOnceAndThenWhatIsNew();
    void AsksForTheStudentWhoIsShown();
    void GoesOnAfterFailures();
    void AsksAgainForWhatFailed();
    void AsksAgainForAnotherYear();
    void KnowsWhichAgendaWasNeverRead();
    void AStatementThatFailsIsAFailedTable();
    void ACommitThatFailsIsAFailedTable();
    void EndsWithARefusedLogin();
    void StopsWithoutATrace();
    void ChangesItsPatienceAfterATimeOut();
    void GivesUpWhileAPersonWaits();

private:
    SampleSchool m_school;
};

void CWebSynchronizerTest::ReadsASchoolOnceAndThenWhatIsNew()
{
    CWebSynchronizerNotifier notifier;
    CWebSynchronizerNotifier::SetCurrent(&notifier);
    const QSignalSpy updates(&notifier, &CWebSynchronizerNotifier::TablesUpdated);
    const QSignalSpy progress(&notifier, &CWebSynchronizerNotifier::Progress);
    SignedInPlanner planner;
    SchoolLog log(m_school);
    // On the first morning of a school year, nobody has been registered in it yet.
    const COleDateTime lastWeek(QDate::currentDate().addDays(-7));

    const SyncTables first = planner.Synchronize(SyncMode::NotRead, lastWeek);
    QCOMPARE(first.failed, Tables());
    QCOMPARE(updates.size(), 1);
    QCOMPARE(updates.first().first().value<Tables>(), first.updated);
    QCOMPARE(progress.last().first().toInt(), 100);
    for (const char* table : {"Student", "CourseSchedule", "Info", "InfoLink", "AbsentRegistration", "WeekTimeHour"})
        QVERIFY2(planner.store.Read(QStringLiteral("SELECT count(*) FROM %1").arg(table)).toInt() > 10, table);
    QVERIFY(QFile::exists(planner.host.GetCommonDataPath(planner.host.identity.login) + "/PrintZadeve.txt"));
    for (const QByteArray& request : log.Take())
        QVERIFY2(request.contains("&LastRead=0&Flags=2&Version=0") && !request.contains("&Student="), request);

    QCOMPARE(planner.Synchronize(SyncMode::NotRead, lastWeek).updated, Tables());
    QCOMPARE(planner.Synchronize(SyncMode::Due, lastWeek).updated, Tables());
    QCOMPARE(log.Take().size(), 0);

    // Every request names its last read, except that for the files, whose date lies in the report catalogue.
    planner.Synchronize(SyncMode::Everything, lastWeek);
    const QList<QByteArray> all = log.Take();
    for (const CTable& table : GetTables()) {
        const QByteArray name = "&Table=" + QByteArray::number(int(table.number)) + '&';
        QVERIFY2(all.join().contains(name), qPrintable(table.name));
    }
    QCOMPARE(std::count_if(all.begin(), all.end(),
                 [](const QByteArray& request) { return !request.contains("&Flags=1&Version=1"); }),
        1);
}

void CWebSynchronizerTest::AsksForTheStudentWhoIsShown()
{
    SignedInPlanner planner;
    planner.host.identity.shownUser = {Zadeve::UserType::Student, 12, CLoginData::NoID, {}};
    SchoolLog log(m_school);
    planner.Synchronize();
    const QByteArray request = log.Take().last();
    QVERIFY2(request.contains("&User=12&Type=17&") && request.endsWith("&Student=12"), request);
}

void CWebSynchronizerTest::GoesOnAfterFailures()
{
    // A fault that strikes before a request is read whole can only be aimed at a connection. Class is the first table
    // on one of these connections, InfoCategory on the other.
    const Tables failing{TableNumber::Class, TableNumber::InfoCategory, TableNumber::Room, TableNumber::Subject,
        TableNumber::Teacher, TableNumber::WeekTime, TableNumber::WeekTimeDay, TableNumber::WeekTimeHour,
        TableNumber::Files};
    for (const char* fault : {"401@schedule", "reset-early@zadeve", "404@12", "500@13", "cut@14", "reset@15", "500@16",
             "gzip@17", "file-name@21"})
        QVERIFY(m_school.Command(QByteArray("fail ") + fault + ":1"));
    SignedInPlanner planner;
    const SyncTables result = planner.Synchronize();
    QCOMPARE(result.failed, failing);
    QVERIFY(result.updated.contains(TableNumber::CurrentWeek));
    QCOMPARE(QDir(TemporaryFolder()).entryList(QDir::Files), QStringList());
    for (const char* table :
        {"Class", "InfoCategory", "Room", "Subject", "Teacher", "WeekTime", "WeekTimeDay", "WeekTimeHour"})
        QCOMPARE(planner.store.Read(QStringLiteral("SELECT count(*) FROM %1").arg(table)).toInt(), 0);

    // An ordinary run doesn't ask for the failed tables again.
    QVERIFY(planner.Synchronize().updated.isEmpty());
    const Tables updated = planner.Synchronize(SyncMode::Everything).updated;
    for (const TableNumber table : failing)
        QVERIFY2(updated.contains(table), qPrintable(QString::number(int(table))));
}

void CWebSynchronizerTest::AsksAgainForWhatFailed()
{
    const CShownUserData student{Zadeve::UserType::Student, 12, CLoginData::NoID, {}};
    SignedInPlanner planner;
    QVERIFY(m_school.Command("fail 500@8:2") && m_school.Command("fail 500@12:1"));
    QCOMPARE(planner.Synchronize().failed, (Tables{TableNumber::Room, TableNumber::Info}));

    // The rooms are the same for everybody, and the infos are the teacher's own.
    planner.host.identity.shownUser = student;
    QCOMPARE(planner.Synchronize(SyncMode::Failed).updated, Tables{TableNumber::Room});
    planner.host.ShowOwn();
    QCOMPARE(planner.Synchronize(SyncMode::Failed).failed, Tables{TableNumber::Info});
    SchoolLog log(m_school);
    planner.Synchronize(SyncMode::Failed);
    QVERIFY2(log.Take().isEmpty(), "It waits a minute");

    SignedInPlanner parents("ouders", "Zoë & Lars: 100% =;");
    parents.host.identity.shownUser = student;
    QVERIFY(!parents.Synchronize().failed.isEmpty());
    log.Take();
    parents.Synchronize(SyncMode::Failed);
    QVERIFY2(!log.Take().join().contains("&Table=8&"), "A refusal is final");
}

// The user can have gone back to this year before the service recovers.
void CWebSynchronizerTest::AsksAgainForAnotherYear()
{
    const COleDateTime lastYear(QDate::currentDate().addYears(-1));
    SignedInPlanner planner;
    planner.Synchronize();
    QVERIFY(m_school.Command("fail 500@8:1"));
    QCOMPARE(planner.Synchronize(SyncMode::Due, lastYear).failed, Tables{TableNumber::Info});
    QCOMPARE(planner.Synchronize(SyncMode::Failed).failed, Tables());
    QCOMPARE(planner.Synchronize(SyncMode::Failed, lastYear).updated, Tables{TableNumber::Info});
    SchoolLog log(m_school);
    planner.Synchronize(SyncMode::Failed);
    planner.Synchronize(SyncMode::Failed, lastYear);
    QVERIFY(log.Take().isEmpty());
}

void CWebSynchronizerTest::KnowsWhichAgendaWasNeverRead()
{
    const COleDateTime today = COleDateTime::Now();
    const COleDateTime lastYear(QDate::currentDate().addYears(-1));
    SignedInPlanner planner;
    planner.Synchronize();
    const auto isLacking = [&](const COleDateTime& date) {
        return planner.host.GetFailedTables().LacksAgenda(planner.host.identity.shownUser.GetUser(), date);
    };
    QVERIFY(m_school.Command("fail 500@8"));
    QCOMPARE(planner.Synchronize(SyncMode::Everything).failed, Tables{TableNumber::Info});
    QVERIFY2(!isLacking(today), "It is only out of date");
    planner.Synchronize(SyncMode::Due, lastYear);
    QVERIFY(isLacking(lastYear));
    QVERIFY(!isLacking(today));

    planner.host.identity.shownUser = {Zadeve::UserType::Student, 12, CLoginData::NoID, {}};
    planner.Synchronize();
    QVERIFY(isLacking(today));
    QVERIFY(m_school.Command("fail none"));
    planner.Synchronize(SyncMode::Everything);
    QVERIFY(!isLacking(today));
}

void CWebSynchronizerTest::AStatementThatFailsIsAFailedTable()
{
    SignedInPlanner planner;
    QVERIFY(planner.store.Execute("DROP TABLE Room;"));
    QCOMPARE(planner.Synchronize().failed, Tables{TableNumber::Room});
    QVERIFY(!planner.store.TakeFaults().isEmpty());
}

void CWebSynchronizerTest::ACommitThatFailsIsAFailedTable()
{
    SignedInPlanner planner;
    bool isRefused = false;
    const auto refuseOneCommit = [](void* wasRefused, int action, const char* kind, const char*, const char*,
                                     const char*) {
        const bool isCommit = action == SQLITE_TRANSACTION && qstrcmp(kind, "COMMIT") == 0;
        return isCommit && !std::exchange(*static_cast<bool*>(wasRefused), true) ? SQLITE_DENY : SQLITE_OK;
    };
    sqlite3_set_authorizer(planner.store.GetHandle(), refuseOneCommit, &isRefused);
    const Tables failed = planner.Synchronize().failed;
    sqlite3_set_authorizer(planner.store.GetHandle(), nullptr, nullptr);
    QCOMPARE(failed, Tables{TableNumber::Student});
    QVERIFY(!planner.store.TakeFaults().isEmpty());
}

void CWebSynchronizerTest::EndsWithARefusedLogin()
{
    SignedInPlanner planner;
    QVERIFY(m_school.Command("fail sign-out@4"));
    const SyncTables result = planner.Synchronize();
    QCOMPARE(result.failed, Tables{TableNumber::Course});
    QCOMPARE(result.updated.last(), TableNumber::Class);
    QCOMPARE(planner.host.refused.size(), std::size_t(1));
    QVERIFY(planner.host.refused.front().IsSameLogin(planner.host.identity.login));

    planner.host.identity.login = {};
    SchoolLog log(m_school);
    planner.Synchronize();
    QCOMPARE(log.Take().size(), 0);
}

// A run stops even while the service is silent, and leaves no mark, so that the next run asks again.
void CWebSynchronizerTest::StopsWithoutATrace()
{
    SignedInPlanner planner;
    QVERIFY(m_school.Command("fail silence@3:1"));
    SchoolLog log(m_school);
    std::atomic<bool> isOver{false};
    std::thread closing([&] {
        while (!isOver && !log.Take().join().contains("silence"))
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        planner.host.isStopRequested = true;
    });
    const SyncTables result = planner.Synchronize();
    isOver = true;
    closing.join();
    QCOMPARE(result.failed, Tables());
    QCOMPARE(result.updated, (Tables{TableNumber::Student, TableNumber::StudentClass}));
    QCOMPARE(planner.Synchronize().updated, Tables());
    planner.host.isStopRequested = false;
    QCOMPARE(planner.Synchronize().updated.first(), TableNumber::Class);
}

// The second patience is the longer one here, so that only it can let the other tables come.
void CWebSynchronizerTest::ChangesItsPatienceAfterATimeOut()
{
    SignedInPlanner planner;
    planner.host.isAwaited = true;
    planner.patience.silence = 1;
    QVERIFY(m_school.Command("fail silence@1:1"));
    const SyncTables result = planner.Synchronize();
    QCOMPARE(result.failed, Tables{TableNumber::Student});
    QVERIFY(result.isWithoutConnection);
}

void CWebSynchronizerTest::GivesUpWhileAPersonWaits()
{
    SignedInPlanner planner;
    planner.patience.silence = planner.patienceWithoutConnection.silence = 100;
    QVERIFY(m_school.Command("fail silence:2"));
    planner.host.isAwaited = true;
    const SyncTables result = planner.Synchronize();
    QCOMPARE(result.updated, Tables());
    QVERIFY(result.failed.contains(TableNumber::CurrentWeek));
}

ZN_TEST(CWebSynchronizerTest)
#include "CWebSynchronizerTest.moc"
