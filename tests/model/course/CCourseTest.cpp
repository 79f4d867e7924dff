#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/course/CCourseStudentModel.h"
#include "model/people/CClass.h"
#include "model/people/CStudent.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QTest>

using namespace Zadeve;

namespace {

constexpr int classID = 40;
constexpr int courseID = 100;
const QDate today(2024, 10, 7);

// Adds class 4A$1 with students 1 to 3, of whom the course lists 1 and 2.
void FillSchool(FakeAgenda& agenda)
{
    FakeTables& tables = agenda.tables;
    CClassRow schoolClass;
    schoolClass.id = classID;
    schoolClass.abbreviation = QStringLiteral("4A$1");
    agenda.Add(agenda.data.GetClasses(), schoolClass);
    CKwotelClassRow kwotelClass;
    kwotelClass.id = 4;
    kwotelClass.abbreviation = QStringLiteral("4A");
    tables.kwotelClasses.append(kwotelClass);
    for (int id = 1; id <= 3; ++id) {
        CStudentRow student;
        student.id = id;
        student.name = QStringLiteral("Peeters");
        student.firstName = QString(QChar('A' + id));
        tables.students.append(student);
        CStudentClassItem member;
        member.student = id;
        member.kwotelClass.SetID(4);
        tables.studentClasses.append(member);
    }
    for (int id : {1, 2}) {
        CStudentCourse listed;
        listed.courseItem = 7;
        listed.student.SetID(id);
        tables.studentCourses.append(listed);
    }
    CCourseTable course;
    course.id = courseID;
    tables.courses.append(course);
    CCourseItem item;
    item.id = 7;
    item.course.SetID(courseID);
    item.item = classID;
    tables.courseItems.append(item);
}

CStudentCourseSchedule Choice(int student)
{
    CStudentCourseSchedule row;
    row.course.SetID(courseID);
    row.student.SetID(student);
    return row;
}

QList<int> IDs(const QList<CStudent*>& students)
{
    QList<int> ids;
    for (const CStudent* student : students)
        ids.append(student->id);
    return ids;
}

} // namespace

class CCourseTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void TakesPlaceInItsWeeks_data()
    {
        QTest::addColumn<int>("frequency");
        QTest::addColumn<int>("weeks");
        QTest::addColumn<int>("cycle");
        QTest::addColumn<QString>("days");
        // The course begins on Wednesday 2 October. A Sunday counts with the week after it.
        QTest::newRow("every week") << 1 << -1 << 1 << "2 5 6 7 13 14";
        QTest::newRow("every other week") << 2 << -1 << 1 << "6 7";
        QTest::newRow("week pattern goes first") << 2 << 0 << 1 << "";
        QTest::newRow("cycle of one week") << 1 << 1 << 1 << "2 5 6 7 13 14";
        QTest::newRow("second week of two") << 1 << 2 << 2 << "7 13";
    }
    void TakesPlaceInItsWeeks()
    {
        QFETCH(int, frequency);
        QFETCH(int, weeks);
        QFETCH(int, cycle);
        FakeAgenda agenda;
        CWeekCount count;
        count.weekCount = cycle;
        agenda.tables.weekCounts.append(count);
        CCurrentWeek current;
        current.SetValidFrom(COleDateTime(QDate(2024, 9, 30)));
        agenda.tables.currentWeeks.append(current);

        CCourseTable course;
        course.SetValidFrom(COleDateTime(QDate(2024, 10, 2)));
        course.rhythmFrom = course.GetValidFrom();
        course.weekFrequency = frequency;
        course.weekOffset = 1;
        if (weeks >= 0)
            course.weeks = static_cast<std::uint64_t>(weeks);
        QStringList days;
        for (int day : {1, 2, 5, 6, 7, 13, 14}) {
            if (course.IsValidOn(COleDateTime(QDate(2024, 10, day))))
                days.append(QString::number(day));
        }
        QTEST(days.join(' '), "days");
        // Narrowing the period doesn't move the rhythm.
        course.SetValidFrom(COleDateTime(QDate(2024, 10, 7)));
        QCOMPARE(course.IsValidOn(COleDateTime(QDate(2024, 10, 7))), days.contains("7"));
    }

    void FindsItsStudents_data()
    {
        QTest::addColumn<bool>("hasOwnList");
        QTest::addColumn<QList<int>>("chosen");
        QTest::addColumn<QList<int>>("students");
        QTest::newRow("whole class") << false << QList<int>() << QList<int>{1, 2, 3};
        QTest::newRow("own list") << true << QList<int>() << QList<int>{1, 2};
        QTest::newRow("chosen") << false << QList<int>{2, 3} << QList<int>{2, 3};
        QTest::newRow("chosen from the own list") << true << QList<int>{2, 3} << QList<int>{2};
    }
    void FindsItsStudents()
    {
        QFETCH(bool, hasOwnList);
        QFETCH(QList<int>, chosen);
        QFETCH(QList<int>, students);
        FakeAgenda agenda;
        FillSchool(agenda);
        agenda.tables.courseItems[0].options = hasOwnList;
        CCourse* const course = FindCourse(courseID);
        CCourseClass* const courseClass = course->GetCourseClasses().at(0);
        // The list is read only once for a date.
        QCOMPARE(courseClass->GetStudentsOnDate(today).size(), hasOwnList ? 2 : 3);
        for (int student : chosen)
            agenda.tables.studentCourseSchedules.append(Choice(student));
        QCOMPARE(courseClass->GetStudentsOnDate(today).size(), hasOwnList ? 2 : 3);
        course->ReloadStudents(today);

        QCOMPARE(IDs(courseClass->GetStudentsOnDate(today)), students);
        QCOMPARE(courseClass->GetBaseStudents().size(), hasOwnList ? 2 : 3);
        QCOMPARE(course->HasLinkedStudent(2), hasOwnList);
        QVERIFY(!course->HasLinkedStudent(3));
        const CCourseStudentModel& model = *course->GetStudents();
        QCOMPARE(model.rowCount(), students.size());
        QCOMPARE(model.data(model.index(0), CCourseStudentModel::StudentID).toInt(), students.at(0));
        QVERIFY(model.data(model.index(0), CCourseStudentModel::Display).toString().endsWith(" (4A 1)"));
        QVERIFY(!model.StudentAt(students.size()));
    }

    void KnowsItsClasses()
    {
        FakeAgenda agenda;
        FillSchool(agenda);
        CCourseItem unknown = agenda.tables.courseItems.at(0);
        unknown.item = 99;
        agenda.tables.courseItems.append(unknown);
        const CCourse& course = *FindCourse(courseID);
        QVERIFY(course.HasClass(classID));
        QVERIFY(!course.HasClass(99));
        QVERIFY(course.HasClassAbbreviation("4A"));
        QVERIFY(!course.HasClassAbbreviation("4A$1"));
        QCOMPARE(course.GetClassNames(), QStringLiteral("4A 1, "));
    }
};

ZN_TEST(CCourseTest)

#include "CCourseTest.moc"
