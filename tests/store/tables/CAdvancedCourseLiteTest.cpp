#include "model/course/CCourseClass.h"
#include "model/course/CCourses.h"
#include "model/course/CCoursesForUser.h"
#include "model/people/CShowedUser.h"
#include "store/support/StoreAgenda.h"
#include "support/TestMain.h"

using namespace Zadeve;

namespace {

template<class Course> QString IDs(const QList<Course*>& courses)
{
    QStringList ids;
    for (const Course* course : courses) {
        if constexpr (std::is_same_v<Course, CCourseForUser>)
            ids.append(QString::number(course->GetCourse()->id));
        else
            ids.append(QString::number(course->id));
    }
    ids.sort();
    return ids.join(' ');
}

} // namespace

class CAdvancedCourseLiteTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void TeachersCourses_data()
    {
        QTest::addColumn<QString>("date");
        QTest::addColumn<QString>("courses");
        QTest::addColumn<QString>("period");
        QTest::newRow("October") << "2024-10-07"
                                 << "100 102 103"
                                 << "2024-09-01..2024-10-31";
        QTest::newRow("December") << "2024-12-02"
                                  << "100 102 104"
                                  << "2024-11-01..2025-08-31";
        QTest::newRow("before school") << "2024-08-30"
                                       << ""
                                       << "..2024-08-31";
    }
    void TeachersCourses()
    {
        QFETCH(QString, date);
        StoreAgenda agenda;
        const CCoursesForUser* courses = agenda.data.userData.GetCoursesForUser(StoreAgenda::Day(date));
        QTEST(IDs(courses->GetCourses()), "courses");
        QTEST(ToText(*courses), "period");
    }

    void StudentsCourses_data()
    {
        QTest::addColumn<int>("student");
        QTest::addColumn<QString>("date");
        QTest::addColumn<QString>("courses");
        QTest::addColumn<QString>("period");
        QTest::newRow("class and list") << 1 << "2024-10-07"
                                        << "100 101 102"
                                        << "2024-09-01..2024-10-31";
        QTest::newRow("not listed") << 2 << "2024-10-07"
                                    << "100 102"
                                    << "2024-09-01..2024-10-31";
        QTest::newRow("not listed yet") << 2 << "2024-12-02"
                                        << "100"
                                        << "2024-11-01..2025-01-31";
        QTest::newRow("listed") << 2 << "2025-02-03"
                                << "100 101"
                                << "2025-02-01..2025-08-31";
        QTest::newRow("before the change of class") << 5 << "2024-12-02"
                                                    << "102 104"
                                                    << "2024-11-01..2025-01-05";
        QTest::newRow("after the change of class") << 5 << "2025-01-06"
                                                   << "100"
                                                   << "2025-01-06..2025-08-31";
        QTest::newRow("not at school yet") << 4 << "2024-08-30"
                                           << ""
                                           << "..2024-08-31";
    }
    void StudentsCourses()
    {
        QFETCH(int, student);
        QFETCH(QString, date);
        StoreAgenda agenda;
        agenda.SignIn({UserType::Student, student, NoID});
        const CCoursesForUser* courses = agenda.data.userData.GetCoursesForUser(StoreAgenda::Day(date));
        QTEST(IDs(courses->GetCourses()), "courses");
        QTEST(ToText(*courses), "period");
    }

    void TeacherSeesWhatTheSchoolAllows_data()
    {
        QTest::addColumn<int>("options");
        QTest::addColumn<QString>("courses");
        QTest::newRow("nothing") << 4 << "";
        QTest::newRow("own courses") << 1 << "100 102";
        QTest::newRow("all courses") << 3 << "100 101 102";
    }
    void TeacherSeesWhatTheSchoolAllows()
    {
        QFETCH(int, options);
        StoreAgenda agenda;
        agenda.data.schoolOptions = options;
        QVERIFY(agenda.data.GetShowedUser()->ShowStudent(1));
        QTEST(IDs(agenda.data.userData.GetCoursesForUser(agenda.data.currentDate)->GetCourses()), "courses");
    }

    // A choice is written as "student@hour", where hour 0 means all hours.
    void StudentFollowsTheHoursHeWasChosenFor_data()
    {
        QTest::addColumn<QString>("choice");
        QTest::addColumn<QString>("hours");
        QTest::newRow("no choice") << ""
                                   << "1 2 3";
        QTest::newRow("others have one hour") << "2@1 2@2 1@2"
                                              << "2 3";
        QTest::newRow("others have the course") << "2@0 1@2"
                                                << "2";
        QTest::newRow("others have all") << "2@0"
                                         << "";
        QTest::newRow("a lesson without anybody") << "0@3"
                                                  << "1 2";
    }
    void StudentFollowsTheHoursHeWasChosenFor()
    {
        QFETCH(QString, choice);
        StoreAgenda agenda;
        for (const QString& row : choice.split(' ', Qt::SkipEmptyParts)) {
            agenda.Run(QStringLiteral("INSERT INTO StudentCourseSchedule (Course, CourseSchedule, Student, ValidFrom)"
                                      " VALUES (100, %1, %2, '2024-10-01');")
                           .arg(row.section('@', 1), row.section('@', 0, 0)));
        }
        agenda.SignIn({UserType::Student, 1, NoID});
        const CCoursesForUser* courses = agenda.data.userData.GetCoursesForUser(agenda.data.currentDate);
        const CCourseForUser* course = courses->FindCourseForUser(100);
        QStringList hours;
        for (int hour : {1, 2, 3}) {
            if (course && course->FollowsHour(hour))
                hours.append(QString::number(hour));
        }
        QTEST(hours.join(' '), "hours");
        QCOMPARE(courses->GetValidFrom().GetDate(), choice.isEmpty() ? QDate(2024, 9, 1) : QDate(2024, 10, 1));
    }

    // A course is read with its classes on the nearest valid day, its week rhythm and its ScheduleID.
    void ReadsACourseWhole()
    {
        StoreAgenda agenda;
        const CCourse* course = agenda.data.GetCourse(103, StoreAgenda::Day("2025-03-03"));
        QVERIFY(course);
        QCOMPARE(course->GetCourseClasses().size(), 1);
        QCOMPARE(course->weekFrequency, 2);
        QCOMPARE(agenda.data.GetCourseBySchedule(5003, StoreAgenda::Day("2024-10-07")), course);
        QVERIFY(!agenda.data.GetCourse(999, agenda.data.currentDate));
    }

    void CoursesWithTheSameStudents()
    {
        StoreAgenda agenda;
        agenda.data.schoolOptions = 2;
        CCourses courses(agenda.data.currentDate);
        CAdvancedCourseLite backend;
        backend.LoadUserCourses(agenda.data.login.GetUser()->GetIdentity(),
            *agenda.data.GetCourse(100, agenda.data.currentDate), courses);
        QCOMPARE(IDs(courses.GetCourses()), QStringLiteral("100 101 102"));
    }

    void CoursesToDownloadFor()
    {
        StoreAgenda agenda;
        CAdvancedCourseLite backend;
        const auto find = [&](auto select, const CUserNoQObject& user, const QString& from, const QString& to,
                              bool related) {
            QList<int> ids;
            (backend.*select)(user, ids, StoreAgenda::Day(from), StoreAgenda::Day(to), related);
            std::sort(ids.begin(), ids.end());
            return ids;
        };
        const CUserNoQObject teacher{UserType::Teacher, 7, 70};
        QCOMPARE(find(&CAdvancedCourseLite::AppendTeacherFilter, teacher, "", "", false),
            (QList<int>{100, 102, 103, 104}));
        QCOMPARE(find(&CAdvancedCourseLite::AppendTeacherFilter, teacher, "2024-11-04", "", false),
            (QList<int>{100, 102, 104}));
        QCOMPARE(find(&CAdvancedCourseLite::AppendTeacherFilter, teacher, "", "2024-10-01", true),
            (QList<int>{100, 102, 103, 104}));
        QCOMPARE(
            find(&CAdvancedCourseLite::AppendStudentClassJoin, {UserType::Student, 4, NoID}, "", "2024-10-01", false),
            (QList<int>{102, 103}));
    }
};

ZN_TEST(CAdvancedCourseLiteTest)

#include "CAdvancedCourseLiteTest.moc"
