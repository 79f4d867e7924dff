#include "store/tables/CAbsentRegistrationLite.h"
#include "model/absence/CAbsentRegistration.h"
#include "model/agenda/CAbsentRegistrationModel.h"
#include "model/course/CCourse.h"
#include "store/support/StoreAgenda.h"
#include "store/tables/CAbsentTypeLite.h"
#include "support/TestMain.h"

using namespace Zadeve;

class CAbsentRegistrationLiteTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void init() { m_agenda = std::make_unique<StoreAgenda>(); }
    void cleanup() { m_agenda.reset(); }

    void FindsTheLesson_data()
    {
        QTest::addColumn<int>("course");
        QTest::addColumn<QTime>("from");
        QTest::addColumn<QTime>("to");
        QTest::addColumn<bool>("isFound");
        QTest::newRow("at its start") << 100 << QTime(8, 30) << QTime(8, 30) << true;
        QTest::newRow("during the lesson") << 100 << QTime(8, 0) << QTime(9, 0) << true;
        QTest::newRow("until its start") << 100 << QTime(8, 0) << QTime(8, 30) << false;
        QTest::newRow("without a schedule") << 105 << QTime(8, 30) << QTime(8, 30) << true;
        QTest::newRow("another course") << 102 << QTime(8, 0) << QTime(9, 0) << false;
    }
    void FindsTheLesson()
    {
        QFETCH(int, course);
        QFETCH(QTime, from);
        QFETCH(QTime, to);
        QFETCH(bool, isFound);
        Register(100, 70);
        Register(105, 70);
        CStudent* const student = m_agenda->data.GetStudent(1);
        const CCourse& table = *m_agenda->data.GetCourse(course, m_agenda->data.currentDate);
        const auto found = CAbsentRegistrationLite().LoadOne(table, At(from), At(to), student);
        QCOMPARE(found != nullptr, isFound);
        CAbsentRegistrationModel model(nullptr, nullptr, {}, {});
        CAbsentRegistrationLite().LoadList(model, table, At(from), At(to));
        QCOMPARE(model.rowCount(), isFound ? 1 : 0);
        if (found)
            QCOMPARE(found->GetStudent(), student);
    }

    void OnlyTheTeachersOwn()
    {
        Register(100, 80);
        const CCourse& course = *m_agenda->data.GetCourse(100, m_agenda->data.currentDate);
        CStudent* const student = m_agenda->data.GetStudent(1);
        const COleDateTime start = At(QTime(8, 30));
        QVERIFY(!CAbsentRegistrationLite().LoadOne(course, start, start, student));
        // The grade book doesn't know this teacher, who therefore has no second id.
        m_agenda->SignIn({UserType::Teacher, 7, NoID});
        QVERIFY(!CAbsentRegistrationLite().LoadOne(course, start, start, student));
        Register(100, NoID);
        QVERIFY(CAbsentRegistrationLite().LoadOne(course, start, start, student));
        m_agenda->SignIn({UserType::Student, 1, NoID});
        QVERIFY(!CAbsentRegistrationLite().LoadOne(course, start, start, student));
    }

    void TimesOfADay()
    {
        Register(100, 70);
        Register(105, 70);
        CAbsentRegistrationLite backend;
        const auto times = backend.LoadRegistrationTimes({UserType::Teacher, 7, 70}, At(QTime(0, 0)), At(QTime(23, 0)));
        QCOMPARE(times.size(), 1);
        QCOMPARE(times.at(0).course, 100);
        QCOMPARE(times.at(0).time, At(QTime(8, 30)));
        QVERIFY(
            backend.LoadRegistrationTimes({UserType::Student, 70, NoID}, At(QTime(0, 0)), At(QTime(23, 0))).isEmpty());
    }

    // The course has all of 4A$1, and of 4B only Dirk; Els was chosen, but has left it.
    void AChosenStudentIsListedWhateverWasShownBefore()
    {
        m_agenda->Run("INSERT INTO Class VALUES (401, '4A$2', '2024-09-01', NULL);"
                      "UPDATE CourseItem SET Options = 1 WHERE ID = 1020;"
                      "INSERT INTO StudentCourse VALUES (1, 14, 1020, 4, 102, '2024-09-01', NULL);"
                      "INSERT INTO StudentCourseSchedule SELECT 102, 0, ID, '2024-09-01', NULL, 2"
                      " FROM Student WHERE ID IN (1, 4, 5);");
        m_agenda->data.LoadAll();
        m_agenda->data.GetClass(401)->UpdateStudentsForDate(QDate(2024, 10, 7));
        const CAbsentRegistrationModel model(m_agenda->data.GetCourse(102, m_agenda->data.currentDate), nullptr,
            At(QTime(8, 30)), At(QTime(9, 20)));
        QCOMPARE(model.rowCount(), 2);
        QCOMPARE(model.index(0).data().toString(), QStringLiteral("Aerts An (4A 1)"));
    }

    void AnUntouchedRegistrationSparesALaterChange()
    {
        Register(100, 70);
        CAbsentRegistration stale;
        stale.RawRow() = CAbsentRegistrationLite().LoadRows().back();
        stale.RawRow().type.SetID(2);
        stale.RawRow().changedMode = ChangedMode::Sent;
        QVERIFY(CAbsentRegistrationLite().WriteRow(stale));
        const CAbsentRegistrationRow stored = CAbsentRegistrationLite().LoadRows().back();
        QCOMPARE(stored.type.GetID(), 1);
        QCOMPARE(stored.changedMode, ChangedMode::Changed);
    }

    void OnlyTypesInUse()
    {
        m_agenda->Run("INSERT INTO AbsentType (ID, State, Name, Deleted)"
                      " VALUES (1, 1, 'aanwezig', NULL), (2, 3, 'ziek', '2024-01-01');");
        CAbsentTypes types;
        CAbsentTypeLite().LoadAll(types);
        QCOMPARE(types.GetCount(), 1);
        QCOMPARE(types.At(0)->name, QStringLiteral("aanwezig"));
    }

private:
    static COleDateTime At(const QTime& time) { return COleDateTime(QDateTime(QDate(2024, 10, 7), time)); }

    void Register(int course, int teacher)
    {
        CAbsentRegistration registration;
        CAbsentRegistrationRow& row = registration.RawRow();
        row.globalID = CGuid::New();
        row.student.SetID(1);
        row.type.SetID(1);
        row.course = course;
        row.scheduleID = course == 105 ? NoScheduleID : 5000;
        row.teacher = teacher;
        row.registrationTime = At(QTime(8, 30));
        QVERIFY(CAbsentRegistrationLite().WriteRow(registration));
    }

    std::unique_ptr<StoreAgenda> m_agenda;
};

ZN_TEST(CAbsentRegistrationLiteTest)

#include "CAbsentRegistrationLiteTest.moc"
