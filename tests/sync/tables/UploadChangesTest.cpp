#include "base/strings/CGuid.h"
#include "store/tables/CAbsentRegistrationLite.h"
#include "store/tables/CInfoLite.h"
#include "support/TestMain.h"
#include "sync/CStopCheck.h"
#include "sync/support/SignedInPlanner.h"
#include "sync/tables/CTableUploadFile.h"
#include "sync/tables/UploadChanges.h"

#include <QScopeGuard>
#include <QTemporaryFile>

#include <thread>

using namespace Zadeve;

class UploadChangesTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void initTestCase() { QVERIFY(m_school.Start()); }
    void cleanup() { m_school.Command("fail none"); }

    void WritesRowsAsTheServiceTakesThem();
    void ComesBackAsItWasSent();
    void ConfirmsOnlyWhatTheServiceTook_data();
    void ConfirmsOnlyWhatTheServiceTook();
    void MarksNothingWhileAnotherPlannerUploads();
    void AFamilySendsNothingOfATeacher_data();
    void AFamilySendsNothingOfATeacher();

private:
    static CInfoRow MakeInfo(const CUserNoQObject& creator, const QString& text);
    static bool Write(TestDatabase& db, const CInfoRow& info)
    {
        return CTableLite<CInfoRow, TableNumber::Info>(&db).WriteRow(info);
    }

    SampleSchool m_school;
};

CInfoRow UploadChangesTest::MakeInfo(const CUserNoQObject& creator, const QString& text)
{
    CInfoRow info;
    info.globalID = CGuid::New();
    info.creator = info.target = creator;
    info.start = info.end = COleDateTime(COleDateTime::Now().GetDate());
    info.text = text;
    return info;
}

void UploadChangesTest::WritesRowsAsTheServiceTakesThem()
{
    TestDatabase db;
    CAbsentRegistrationRow absence;
    absence.globalID = CStringConverter::HexTextToGuid("00a1");
    absence.student.SetID(12);
    absence.type.SetID(2);
    absence.registrationTime = COleDateTime(2026, 3, 2, 8, 30, 0);
    QVERIFY((CTableLite<CAbsentRegistrationRow, TableNumber::AbsentRegistration>(&db).WriteRow(absence)));
    // XML has no place for U+FFFE, U+FFFF and most control characters; U+FEFF is a character like others.
    const QString text = "<b> & 'c'\n\"d\"\x01" + QString(QChar(0xFFFF)) + QChar(0) + "😀";
    CInfoRow info = MakeInfo({UserType::Teacher, 7}, QChar(0xFFFE) + text);
    info.resource = QChar(0xFEFF) + QString("e");
    info.globalID = absence.globalID;
    info.start = info.end = {};
    info.target = {};
    QVERIFY(Write(db, info));

    QTemporaryFile target;
    QVERIFY(target.open());
    CTableUploadFile file(target.fileName());
    QCOMPARE(file.WriteChangedTables(db, {UserType::Teacher, 7}), SyncResult::Success);
    QVERIFY(file.Close());
    QCOMPARE(target.readAll(),
        QByteArray(
            "<Tables>\n<Version>1</Version><Table>\n<Name>Info</Name>\n"
            "<Row><GlobalID>00a10000000000000000000000000000</GlobalID><CourseSchedule>NULL</CourseSchedule>"
            "<ScheduleID>NULL</ScheduleID>"
            "<Opdracht>NULL</Opdracht><Start></Start><End></End><OverrideFrom></OverrideFrom><OverrideTo>"
            "</OverrideTo><Category>NULL</Category>"
            "<Text>&lt;b&gt; &amp; &#39;c&#39;\n&quot;d&quot;😀</Text><CreatorType>285</CreatorType><Creator>7</Creator>"
            "<TargetType>2147483647</TargetType><Target>NULL</Target><Resource>\uFEFFe</Resource>"
            "<Deleted></Deleted></Row>\n</Table>\n"
            "<Table>\n<Name>AbsentRegistration</Name>\n"
            "<Row><GlobalID>00a10000000000000000000000000000</GlobalID><Student>12</Student><Type>2</Type>"
            "<Opdracht>NULL</Opdracht>"
            "<Course>NULL</Course><ScheduleID>NULL</ScheduleID><Teacher>NULL</Teacher>"
            "<RegistrationTime>20260302083000</RegistrationTime></Row>\n"
            "</Table>\n</Tables>"));
}

void UploadChangesTest::ComesBackAsItWasSent()
{
    SignedInPlanner planner;
    const CUserNoQObject user = planner.host.identity.login.GetUser();
    QCOMPARE(UploadChanges(planner.store, planner.host.identity.login), SyncResult::NotDone);
    const CInfoRow info = MakeInfo(user, QStringLiteral("Lees \u201Cp. 3 & 4\u201D\nen  <maak> 5 \U0001F600"));
    QVERIFY(Write(planner.store, info));
    QCOMPARE(UploadChanges(planner.store, planner.host.identity.login), SyncResult::Success);
    QCOMPARE(UploadChanges(planner.store, planner.host.identity.login), SyncResult::NotDone);

    SignedInPlanner other;
    other.Synchronize();
    const QString row =
        QStringLiteral("SELECT Text || Date || EndDate || CreatorType || Creator || TargetType || Target || ChangedMode"
                       " FROM Info WHERE GlobalID = '%1'")
            .arg(info.globalID.ToCompactString());
    QVERIFY(other.store.Read(row).isValid());
    QCOMPARE(other.store.Read(row), planner.store.Read(row));
}

void UploadChangesTest::ConfirmsOnlyWhatTheServiceTook_data()
{
    QTest::addColumn<QByteArray>("fault");
    for (const char* fault : {"refuse", "500", "cut", "reset", "silence", "sign-out"})
        QTest::newRow(fault) << QByteArray(fault);
}

void UploadChangesTest::ConfirmsOnlyWhatTheServiceTook()
{
    QFETCH(QByteArray, fault);
    SignedInPlanner planner;
    const CLoginData& login = planner.host.identity.login;
    QVERIFY(Write(planner.store, MakeInfo(login.GetUser(), "Toets")));
    QVERIFY(m_school.Command("fail " + fault + "@upload:1"));
    CRequestPatience patience;
    if (fault == "silence")
        patience.silence = 1000;
    QCOMPARE(UploadChanges(planner.store, login, patience), SyncResult::Failed);
    QCOMPARE(planner.store.Read("SELECT ChangedMode FROM Info").toInt(), int(ChangedMode::Uploading));
    QCOMPARE(UploadChanges(planner.store, login), SyncResult::Success);
    QCOMPARE(planner.store.Read("SELECT ChangedMode FROM Info").toInt(), int(ChangedMode::Sent));
}

void UploadChangesTest::MarksNothingWhileAnotherPlannerUploads()
{
    SignedInPlanner planner;
    const CLoginData& login = planner.host.identity.login;
    CZadeveSqLiteDB otherStore;
    QVERIFY(otherStore.Open(planner.store.GetPath()));
    QVERIFY(Write(planner.store, MakeInfo(login.GetUser(), "Eerste")));
    QVERIFY(m_school.Command("fail silence@upload:1"));
    const auto modeOf = [&](const QString& text) {
        return planner.store.Read("SELECT ChangedMode FROM Info WHERE Text = '" + text + "'").toInt();
    };
    {
        FakeSyncHost otherHost;
        CStopCheck otherStop(otherHost);
        std::thread other([&] { UploadChanges(otherStore, login, {}, &otherStop); });
        const auto endOther = qScopeGuard([&] {
            otherHost.isClosing = true;
            other.join();
        });
        // The first request is answered with 401, as it brings no password.
        QTRY_VERIFY(m_school.ReadStateFile("requests.log").trimmed().split('\n').last().contains("silence"));
        QVERIFY(Write(planner.store, MakeInfo(login.GetUser(), "Tweede")));

        QCOMPARE(UploadChanges(planner.store, login, {100, 100}), SyncResult::Failed);
        planner.host.isStopRequested = true;
        CStopCheck stop(planner.host);
        QCOMPARE(UploadChanges(planner.store, login, {}, &stop), SyncResult::Failed);
        QCOMPARE(modeOf("Tweede"), ChangedMode::Changed);
    }
    QCOMPARE(UploadChanges(planner.store, login), SyncResult::Success);
    QCOMPARE(modeOf("Tweede"), ChangedMode::Sent);
}

void UploadChangesTest::AFamilySendsNothingOfATeacher_data()
{
    QTest::addColumn<QString>("user");
    QTest::addColumn<QString>("password");
    QTest::addColumn<QString>("left");
    QTest::newRow("a student") << "leerling"
                               << "boekentas"
                               << "absence,links,lessons,teacher,parents,others";
    QTest::newRow("his parents") << "tweelingouders"
                                 << "brooddoos"
                                 << "absence,links,lessons,teacher,others";
}

// They sign in on the computer of a teacher who had no network.
void UploadChangesTest::AFamilySendsNothingOfATeacher()
{
    QFETCH(QString, user);
    QFETCH(QString, password);
    const CUserNoQObject student = SignedInPlanner("leerling", "boekentas").host.identity.login.GetUser();
    const CUserNoQObject parents = SignedInPlanner("tweelingouders", "brooddoos").host.identity.login.GetUser();
    SignedInPlanner planner;
    const CLoginData teacher = planner.host.identity.login;
    TestDatabase& store = planner.store;
    const QString id = CGuid::New().ToCompactString();
    for (const char* row : {"AbsentRegistration (GlobalID, Student, Type, RegistrationTime, ChangedMode)"
                            " VALUES ('%1', 12, 2, 46000, 0);",
             "InfoLink (GlobalID, InfoID, ChangedMode) VALUES ('%1', '%1', 0);",
             "StudentCourseSchedule (Course, Student, ValidFrom, ChangedMode) VALUES (30, 12, 46000, 0);"})
        QVERIFY(store.Execute("INSERT INTO " + QString(row).replace("%1", id)));
    QVERIFY(Write(store, MakeInfo(teacher.GetUser(), "teacher")));
    QVERIFY(m_school.Command("fail refuse@upload:1"));
    QCOMPARE(UploadChanges(store, teacher), SyncResult::Failed);
    QVERIFY(Write(store, MakeInfo(student, "student")));
    QVERIFY(Write(store, MakeInfo(parents, "parents")));
    QVERIFY(Write(store, MakeInfo({parents.type, parents.id + 1}, "others")));

    planner.host.SetLogin(user, password);
    QCOMPARE(CWebLogin().Login(planner.host.identity.login), SyncResult::Success);
    QCOMPARE(UploadChanges(store, planner.host.identity.login), SyncResult::Success);
    const auto readLeft = [&] {
        return store
            .Read("SELECT group_concat(Name) FROM (SELECT 'absence' AS Name, ChangedMode FROM AbsentRegistration"
                  " UNION ALL SELECT 'links', ChangedMode FROM InfoLink"
                  " UNION ALL SELECT 'lessons', ChangedMode FROM StudentCourseSchedule"
                  " UNION ALL SELECT Text, ChangedMode FROM Info) WHERE ChangedMode != 2;")
            .toString();
    };
    QTEST(readLeft(), "left");
    QCOMPARE(UploadChanges(store, teacher), SyncResult::Success);
    QCOMPARE(readLeft(), QString());
}

ZN_TEST(UploadChangesTest)
#include "UploadChangesTest.moc"
