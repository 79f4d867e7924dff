#include "model/course/CCourse.h"
#include "model/course/CCourseColor.h"
#include "store/support/StoreAgenda.h"
#include "store/tables/CCourseColorLite.h"
#include "store/tables/CDefaultInfoLite.h"
#include "store/tables/CStudentClassLite.h"
#include "support/TestMain.h"

#include <sqlite3.h>

using namespace Zadeve;

// Tests the smaller tables, each with the queries that the agenda runs on it.
class SchoolTablesTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void WeekOfTheCycle()
    {
        StoreAgenda agenda;
        agenda.Run("INSERT INTO WeekCount (ID, WeekCount, ValidFrom) VALUES (1, 2, '2024-10-07');"
                   "INSERT INTO CurrentWeek (ID, WeekOffset, ValidFrom, Deleted)"
                   " VALUES (1, 5, '2024-10-01', '2024-10-02'), (2, 1, '2024-10-07', NULL);");
        QCOMPARE(agenda.data.GetWeekCount(StoreAgenda::Day("2024-10-06")), 1);
        QCOMPARE(agenda.data.GetWeekCount(StoreAgenda::Day("2024-10-12")), 2);
        QCOMPARE(agenda.data.GetCurrentWeek(StoreAgenda::Day("2024-10-04")).weekOffset, 0);
        QCOMPARE(agenda.data.GetCurrentWeek(StoreAgenda::Day("2024-10-08")).weekOffset, 1);
    }

    void ClassesOfTheGradeBook()
    {
        StoreAgenda agenda;
        const QSet<CClass*> classes{agenda.data.GetClass(400), agenda.data.GetClass(420)};
        CKwotelClassLite backend;
        QCOMPARE(backend.IDsOfClassesOfYear(classes, 2024), QSet<int>{40});
        QCOMPARE(backend.IDsOfClasses(classes, -1, 2024), (QSet<int>{39, 40}));
        QCOMPARE(backend.IDsOfClasses(classes, 2024, -1), QSet<int>{40});
        QVERIFY(backend.IDsOfClasses({}, -1, -1).isEmpty());

        QCOMPARE(agenda.data.GetKwotelClassesOfYear(2024).size(), 2);
        CKwotelClass* const kwotelClass = agenda.data.GetKwotelClass(40);
        QVERIFY(agenda.data.GetKwotelClassesOfYear(2024).contains(kwotelClass));
        QCOMPARE(backend.FindClassOfKwotelClass(*kwotelClass, QDate(2024, 10, 7)), 400);
        QCOMPARE(backend.FindClassOfKwotelClass(*kwotelClass, QDate(2025, 10, 7)), NoID);
        QCOMPARE(backend.FindClassOfKwotelClass(*kwotelClass, QDate()), NoID);
    }

    void MembershipsOfAStudent()
    {
        StoreAgenda agenda;
        CStudentClassLite backend;
        QCOMPARE(backend.CurrentClassOfStudent(5, StoreAgenda::Day("2025-01-06"))->id, 16);
        QVERIFY(!backend.CurrentClassOfStudent(5, StoreAgenda::Day("2025-09-06")));
        const auto find = [&backend](const QString& from, const QString& to) {
            QList<int> classes;
            backend.GetClassesOfStudent(1, classes, StoreAgenda::Day(from), StoreAgenda::Day(to));
            return classes;
        };
        QCOMPARE(find("", ""), (QList<int>{39, 40}));
        QCOMPARE(find("2024-09-01", ""), QList<int>{40});
        QCOMPARE(find("", "2024-08-31"), QList<int>{39});
    }

    // A colour applies to every version of a course, but a version's own colour takes precedence.
    void ColourOfACourse()
    {
        StoreAgenda agenda;
        const CUserNoQObject teacher{UserType::Teacher, 7, 70};
        const auto write = [&](int course, const char* name) {
            CCourseColor color;
            color.RawRow().user = teacher;
            color.RawRow().course = course;
            color.SetColor(QColor(name));
            return CCourseColorLite().WriteRow(color) && !color.IsModified();
        };
        const auto read = [&](int course) {
            CCourseColor color;
            CCourseColorLite().LoadCourseColor(*agenda.data.GetCourse(course, agenda.data.currentDate), color, teacher);
            return color.GetColor().name();
        };
        QVERIFY(write(103, "#ff0000"));
        QCOMPARE(read(104), QStringLiteral("#ff0000"));
        QVERIFY(write(104, "#00ff00"));
        QCOMPARE(read(104), QStringLiteral("#00ff00"));
        QCOMPARE(read(103), QStringLiteral("#ff0000"));
        // A course without a ScheduleID can only have its own colour.
        QVERIFY(write(105, "#0000ff"));
        QCOMPARE(read(105), QStringLiteral("#0000ff"));
        CCourseColor none;
        QVERIFY(
            !CCourseColorLite().LoadCourseColor(*agenda.data.GetCourse(100, agenda.data.currentDate), none, teacher));
    }

    void DefaultInfosOfTheirMaker()
    {
        StoreAgenda agenda;
        const auto write = [](const CUserNoQObject& creator, const QString& text, bool deleted) {
            CDefaultInfo info;
            info.RawRow().globalID = CGuid::New();
            info.RawRow().creator = creator;
            info.SetText(text);
            info.SetDeleted(deleted);
            return CDefaultInfoLite().SaveIfModified(info) && !info.IsModified();
        };
        const CUserNoQObject teacher{UserType::Teacher, 7, 70};
        QVERIFY(write(teacher, "Maak de \"oefening\"", false));
        QVERIFY(write(teacher, "old", true));
        QVERIFY(write({UserType::Teacher, 8, NoID}, "Bo's", false));
        QVERIFY(write(teacher, "second", false));
        auto& infos = agenda.data.GetDefaultInfos();
        CDefaultInfoLite().LoadForCreator(infos, teacher);
        QCOMPARE(infos.GetSize(), 2);
        QCOMPARE(infos.At(0)->GetText(), QStringLiteral("Maak de \"oefening\""));
        infos.At(0)->SetText("new");
        QVERIFY(CDefaultInfoLite().SaveModified(infos));
        infos.Clear();
        CDefaultInfoLite().LoadForCreator(infos, teacher);
        QCOMPARE(infos.GetSize(), 2);
        QVERIFY2(infos.At(0)->GetText() == "new", "a corrected text keeps its place");
    }

    void ColoursAndDefaultInfosTakeOneCommitEach()
    {
        StoreAgenda agenda;
        for (int course : {100, 102}) {
            agenda.data.userData.GetCourseColor(*agenda.data.GetCourse(course, {}))->SetColor(Qt::red);
            CreateDefaultInfo(agenda.data.GetDefaultInfos(), nullptr)->SetText("Toets");
        }
        int commits = 0;
        const auto onCommit = [](void* count) {
            ++*static_cast<int*>(count);
            return SQLITE_OK;
        };
        sqlite3_commit_hook(agenda.database.GetHandle(), onCommit, &commits);
        for (int save = 0; save < 2; ++save) {
            QVERIFY(CCourseColorLite().SaveModified(agenda.data.userData.GetCourseColors()));
            QVERIFY(CDefaultInfoLite().SaveModified(agenda.data.GetDefaultInfos()));
        }
        sqlite3_commit_hook(agenda.database.GetHandle(), nullptr, nullptr);
        QCOMPARE(commits, 2);
    }
};

ZN_TEST(SchoolTablesTest)

#include "SchoolTablesTest.moc"
