#include "store/tables/CStudentCourseScheduleLite.h"
#include "store/support/StoreAgenda.h"
#include "support/TestMain.h"

using namespace Zadeve;

using Close = std::function<bool(CStudentCourseScheduleLite& backend, const COleDateTime& date)>;
Q_DECLARE_METATYPE(Close)

class CStudentCourseScheduleLiteTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void EndsRows_data()
    {
        const CCourseOrID course(100);
        const CCourseHourOrID hour(1);
        QTest::addColumn<Close>("close");
        QTest::addColumn<QString>("ended");
        QTest::newRow("course") << Close([=](auto& backend, auto& date) { return backend.CloseCourse(date, course); })
                                << "1 2 3 4";
        QTest::newRow("all hours") << Close([=](auto& backend, auto& date) {
            return backend.CloseCourseHours(date, course);
        }) << "2 3 4";
        QTest::newRow("one hour") << Close([=](auto& backend, auto& date) {
            return backend.CloseCourseHour(date, course, hour);
        }) << "2 3";
        QTest::newRow("no hour") << Close([=](auto& backend, auto& date) {
            return backend.CloseCourseHour(date, course, {});
        }) << "1";
        QTest::newRow("later") << Close([=](auto& backend, auto& date) {
            return backend.CloseLaterRows(date, course, hour);
        }) << "3";
    }
    void EndsRows()
    {
        QFETCH(Close, close);
        StoreAgenda agenda;
        // Students 5 and 6 had ended, or never began.
        agenda.Run("INSERT INTO StudentCourseSchedule (Student, Course, "
                   "CourseSchedule, ValidFrom, ValidTo, ChangedMode) VALUES"
                   " (1, 100, 0, '2024-10-01', NULL, 2), (2, 100, 1, '2024-10-07', "
                   "NULL, 2), (3, 100, 1, '2024-10-08', '2024-12-01', 2),"
                   " (4, 100, 2, '2024-09-01', '2024-10-07', 2), (5, 100, 1, '2024-09-01', "
                   "'2024-10-06', 2), (6, 100, 1, '2024-10-09', '2024-10-08', 2),"
                   " (7, 101, 0, '2024-10-01', NULL, 2);");
        CStudentCourseScheduleLite backend;
        QVERIFY(close(backend, StoreAgenda::Day("2024-10-07")));
        const QString yesterday = QString::number(StoreAgenda::Day("2024-10-06").GetOleDate());
        QTEST(
            agenda.database
                .Read(
                    "SELECT group_concat(Student, ' ') FROM StudentCourseSchedule WHERE ChangedMode = 0 AND ValidTo = "
                    + yesterday + ';')
                .toString(),
            "ended");
        QCOMPARE(agenda.database.Read("SELECT count(*) FROM StudentCourseSchedule WHERE ChangedMode = 2;").toInt(),
            7 - agenda.database.GetChanges());
    }

    void FindsRows()
    {
        StoreAgenda agenda;
        agenda.Run("INSERT INTO StudentCourseSchedule (Student, Course, "
                   "CourseSchedule, ValidFrom, ValidTo, ChangedMode) VALUES"
                   " (1, 100, 0, '2024-10-01', NULL, 2), (0, 100, 1, '2024-10-01', "
                   "'2024-10-07', 2), (2, 100, 1, '2024-10-09', '2024-10-08', 2);");
        const CCourseOrID course(100);
        const CCourseHourOrID hour(1);
        const COleDateTime date = StoreAgenda::Day("2024-10-07");
        CStudentCourseScheduleLite backend;
        CStudentCourseScheduleLite::Rows rows;
        backend.LoadForHourOnDate(date, course, hour, rows);
        QCOMPARE(rows.keys(), QList<int>{NoID});
        QCOMPARE(ToText(rows[NoID]), QStringLiteral("2024-10-01..2024-10-07"));
        backend.LoadForHourOnDate(date, course, {}, rows);
        QVERIFY(rows[1].courseHour.IsNone());

        QVERIFY(backend.HasRowForHour(date, course, hour));
        QVERIFY(!backend.HasRowForHour(StoreAgenda::Day("2024-10-08"), course, hour));
        QVERIFY(backend.HasRowForStudent(date, course, {}, 1));
        const auto count = [&backend] {
            CStudentCourseSchedule row;
            int found = 0;
            while (backend.FetchStudent(row) == 0)
                ++found;
            return found;
        };
        backend.LoadForCourse(course);
        QCOMPARE(count(), 2);
        backend.SelectForCourseHour(course, hour);
        QCOMPARE(count(), 1);
        backend.SelectForCourseHourOrCourse(course, hour);
        QCOMPARE(count(), 2);
        backend.SelectForStudent(course, 2);
        QCOMPARE(count(), 0);
    }
};

ZN_TEST(CStudentCourseScheduleLiteTest)

#include "CStudentCourseScheduleLiteTest.moc"
