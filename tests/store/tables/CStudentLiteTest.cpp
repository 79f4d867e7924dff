#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/course/CCourseHour.h"
#include "store/support/StoreAgenda.h"
#include "store/tables/CUserStudentLite.h"
#include "support/TestMain.h"

using namespace Zadeve;

namespace {

QString Names(const QList<CStudent*>& students)
{
    QStringList names;
    for (const CStudent* student : students)
        names.append(student->firstName);
    return names.join(' ');
}

} // namespace

class CStudentLiteTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void StudentsOfAClass_data()
    {
        QTest::addColumn<QString>("abbreviation");
        QTest::addColumn<QString>("date");
        QTest::addColumn<QString>("names");
        QTest::newRow("by name") << "4A$1"
                                 << "2024-10-07"
                                 << "An Bert Cis";
        QTest::newRow("Cis left, Els came") << "4A"
                                            << "2025-01-06"
                                            << "An Bert Els";
        QTest::newRow("last year's class") << "4A"
                                           << "2024-06-03"
                                           << "An";
        QTest::newRow("unknown") << "4AB"
                                 << "2024-10-07"
                                 << "";
    }
    void StudentsOfAClass()
    {
        QFETCH(QString, abbreviation);
        QFETCH(QString, date);
        StoreAgenda agenda;
        QList<CStudent*> students;
        CStudentLite().LoadForClassAbbreviation(abbreviation, students, StoreAgenda::Day(date));
        QTEST(Names(students), "names");
        QList<CStudent*> sameStudents;
        for (int id : {39, 40}) {
            CKwotelClass kwotelClass;
            kwotelClass.id = id;
            if (abbreviation != "4AB")
                CStudentLite().LoadOfKwotelClass(kwotelClass, sameStudents, StoreAgenda::Day(date));
        }
        QCOMPARE(sameStudents, students);
    }

    void AllStudents()
    {
        StoreAgenda agenda;
        QList<CStudent*> students;
        CStudentLite().LoadAll(students);
        QCOMPARE(Names(students), QString("An Bert Cis Dirk Els"));
        QCOMPARE(students.first(), agenda.data.GetStudent(1));
    }

    void StudentsOfALesson()
    {
        StoreAgenda agenda;
        agenda.Run("INSERT INTO StudentCourseSchedule (Course, CourseSchedule, Student, ValidFrom, ValidTo) VALUES"
                   " (100, 0, 4, '2024-10-01', NULL), (100, 0, 2, '2024-10-01', NULL), "
                   "(100, 1, 1, '2024-10-01', '2024-10-31'), (100, 1, 2, '2024-11-01', NULL);");
        const COleDateTime& date = agenda.data.currentDate;
        CCourse& course = *agenda.data.GetCourse(100, date);
        CCourseClass& courseClass = *course.GetCourseClasses().at(0);
        CStudentLite backend;
        // The store knows An already, without her class.
        QVERIFY(agenda.data.GetStudent(1));
        const auto load = [&](auto read) {
            QList<CStudent*> students;
            read(students);
            return Names(students);
        };
        QCOMPARE(load([&](auto& found) { backend.LoadForCourseHour(course, nullptr, found, date); }),
            QStringLiteral("Bert Dirk"));
        QCOMPARE(
            load([&](auto& found) { backend.LoadForCourseHour(course, agenda.data.GetCourseHour(1), found, date); }),
            QStringLiteral("An"));
        QCOMPARE(agenda.data.GetStudent(1)->schoolClass.GetID(), 400);
        QCOMPARE(load([&](auto& found) { backend.LoadForCourseAndClass(courseClass, found, date); }),
            QStringLiteral("An Bert"));
        QCOMPARE(load([&](auto& found) { backend.LoadForCourseSchedule(course, found, date); }),
            QStringLiteral("An Bert Dirk"));
        QVERIFY(backend.HasCourseStudentList(100, date));
        QVERIFY(!backend.HasCourseStudentList(100, StoreAgenda::Day("2024-09-30")));

        CCourse& listed = *agenda.data.GetCourse(101, date);
        QCOMPARE(load([&](auto& found) { backend.LoadForCourseItem(*listed.GetCourseClasses().at(0), found, date); }),
            QStringLiteral("An"));
        QCOMPARE(load([&](auto& found) { backend.LoadForCourse(listed, found, StoreAgenda::Day("2025-02-03")); }),
            QStringLiteral("An Bert"));
    }

    void StudentsThatAUserFollows()
    {
        StoreAgenda agenda;
        agenda.Run("INSERT INTO UserStudent (ID, User, Student, Options)"
                   " VALUES (1, 9, 1, 0), (2, 9, 2, 257), (3, 9, 3, 0), (4, 8, 4, 0);");
        QList<CStudent*> students;
        CUserStudentLite().LoadStudentsOfUser(students, {UserType::Teacher, 9, NoID});
        QVERIFY(students.isEmpty());
        CUserStudentLite().LoadStudentsOfUser(students, {UserType::User, 9, NoID});
        QCOMPARE(Names(students), QStringLiteral("An"));
    }
};

ZN_TEST(CStudentLiteTest)

#include "CStudentLiteTest.moc"
