#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/course/CCourse.h"
#include "model/people/CShowedUser.h"
#include "store/support/StoreAgenda.h"
#include "store/tables/CAbsentTypeLite.h"
#include "store/tables/CInfoCategoryLite.h"
#include "store/tables/CInfoLite.h"
#include "support/TestMain.h"
#include "support/TimeZone.h"

using namespace Zadeve;

Q_DECLARE_METATYPE(Zadeve::CInfoRow)

namespace {

constexpr int Note = 1;
constexpr int Trip = 2;
constexpr int MarkingTrip = 3;

} // namespace

// The days of the school of monday.sql.
class CDayTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void init()
    {
        m_agenda = std::make_unique<StoreAgenda>("monday.sql");
        CInfoCategoryLite().LoadAll(m_agenda->data.GetInfoCategories());
    }
    void cleanup() { m_agenda.reset(); }

    void HasItsLessonsAndGaps()
    {
        QCOMPARE(Describe(GetDay()), QString("8:30 9 10:31"));
        QCOMPARE(&GetDay(), m_agenda->data.userData.GetDay(FakeAgenda::At(15)));
        QCOMPARE(Describe(GetDay(1)), QString());
    }

    void BeginsAtItsFirstMomentWhenMidnightIsSkipped()
    {
        const TimeZone zone(TimeZone::SummerBeginsAtMidnight);
        const QDate friday(2027, 4, 30);
        constexpr double dayNumber = 46507;
        m_agenda->Run(QString("INSERT INTO CourseSchedule (ID, Course, WeekHour) VALUES (304, 30, 1024);"
                              "UPDATE Course SET ValidFrom = %1 WHERE ID = 30;")
                          .arg(dayNumber));
        CDay& day = *m_agenda->data.userData.GetDay(QDateTime(friday, QTime(12, 0)));
        QCOMPARE(day.GetDate().GetQDateTime(), QDateTime(friday, QTime(1, 0)));
        QCOMPARE(day.GetDate().GetOleDate(), dayNumber);
        QCOMPARE(AddDays(COleDateTime(dayNumber - 1), 1), day.GetDate());
        QCOMPARE(COleDateTime(2027, 4, 30, 0, 0, 0), day.GetDate());
        day.AddCustomHour();
        QCOMPARE(Describe(day), QString("1 8:30 9 10"));
        QCOMPARE(day.GetHours()->GetHours().first()->GetStart(), day.GetDate());
    }

    void LeavesOutCoursesThatSkipTheWeek()
    {
        m_agenda->Run("UPDATE Course SET Weeks = 0 WHERE ID = 30;");
        QCOMPARE(Describe(GetDay()), QString("9 10:31"));
    }

    // Each row expects the hours of Monday after an info was placed; "(n)" means that an hour has n infos.
    void InfosFindTheirHour_data()
    {
        QTest::addColumn<QList<CInfoRow>>("rows");
        QTest::addColumn<QString>("hours");
        CInfoRow lesson = FakeAgenda::MakeInfoRow(Note, FakeAgenda::At(15));
        lesson.courseHour.SetID(300);
        QTest::newRow("lesson") << QList<CInfoRow>{lesson} << "8:30(1) 9 10:31";
        CInfoRow otherVersion = FakeAgenda::MakeInfoRow(Note, FakeAgenda::At(10));
        otherVersion.courseHour.SetID(999);
        otherVersion.scheduleID = 310;
        QTest::newRow("lesson by its course") << QList<CInfoRow>{otherVersion} << "8:30 9 10:31(1)";
        otherVersion.scheduleID = NoScheduleID;
        QTest::newRow("lesson that isn't there") << QList<CInfoRow>{otherVersion} << "8:30 9 10:31 10!(1)";
        const CInfoRow free = FakeAgenda::MakeInfoRow(Note, FakeAgenda::At(9));
        QTest::newRow("free hour") << QList<CInfoRow>{free} << "8:30 9(1) 10:31";
        const CInfoRow lunch = FakeAgenda::MakeInfoRow(Note, FakeAgenda::At(12));
        QTest::newRow("same time") << QList<CInfoRow>{lunch, lunch} << "8:30 9 10:31 12(2)";
        CInfoRow ofCourse = lunch;
        ofCourse.target = {UserType::Course, 30, NoID};
        CInfoRow ofOther = lunch;
        ofOther.target = {UserType::Course, 31, NoID};
        QTest::newRow("courses without lesson")
            << QList<CInfoRow>{ofCourse, ofOther, ofCourse} << "8:30 9 10:31 12:30(2) 12:31(1)";
    }
    void InfosFindTheirHour()
    {
        QFETCH(QList<CInfoRow>, rows);
        for (CInfoRow& row : rows) {
            row.globalID = CGuid::New();
            QVERIFY(CInfoLite().WriteRow(row));
        }
        CDay& day = GetDay();
        QTEST(Describe(day), "hours");
        // Reloading after a download must not duplicate anything.
        m_agenda->data.userData.ReloadDay(FakeAgenda::At(0));
        QTEST(Describe(day), "hours");
    }

    // A download moves an info from 12:00, or from the first lesson, to another hour or day.
    void AMovedInfoLeavesItsHour_data()
    {
        QTest::addColumn<CInfoRow>("row");
        QTest::addColumn<COleDateTime>("start");
        QTest::addColumn<QString>("hours");
        CInfoRow row = FakeAgenda::MakeInfoRow(Note, FakeAgenda::At(12));
        QTest::newRow("later") << row << FakeAgenda::At(14) << "8:30 9 10:31 12 14(1)";
        QTest::newRow("another day") << row << FakeAgenda::At(12, 0, 1) << "8:30 9 10:31 12";
        row = FakeAgenda::MakeInfoRow(Note, FakeAgenda::At(8));
        row.courseHour.SetID(300);
        QTest::newRow("next week's lesson") << row << FakeAgenda::At(8, 0, 7) << "8:30 9 10:31";
        row = FakeAgenda::MakeInfoRow(Trip, FakeAgenda::At(8));
        row.target = row.creator;
        QTest::newRow("trip") << row << FakeAgenda::At(10) << "8:30 8 9 10!:31 10(1)";
    }
    void AMovedInfoLeavesItsHour()
    {
        QFETCH(CInfoRow, row);
        QFETCH(COleDateTime, start);
        QVERIFY(CInfoLite().WriteRow(row));
        CDay& day = GetDay();
        row.start = start;
        row.end = start.GetQDateTime().addSecs(50 * 60);
        QVERIFY(CInfoLite().WriteRow(row));
        m_agenda->data.userData.ReloadDay(start);
        QTEST(Describe(day), "hours");
    }

    void HoursWithTheSameTimesKeepTheirOwnInfos()
    {
        for (int i = 0; i < 2; ++i)
            GetDay().AddCustomHour()->AddInfo(m_agenda->data.GetInfoCategory(Note));
        m_agenda->data.userData.ReloadDay(FakeAgenda::At(0));
        QCOMPARE(Describe(GetDay()), QString("0(1) 0(1) 8:30 9 10:31"));
    }

    void InfosOfTwoColoursHaveTheirOwnHours()
    {
        for (const char* color : {"red", "blue", "red"}) {
            CInfo info(CInfoOwner(*m_agenda->data.GetShowedUser()));
            info.RawRow() = FakeAgenda::MakeInfoRow(Note, FakeAgenda::At(12));
            info.SetColor(QColor(color));
            info.SetModified(true);
            QVERIFY(CInfoLite().SaveInfo(info, CInfoBackend::Saving::Everything));
        }
        QCOMPARE(Describe(GetDay()), QString("8:30 9 10:31 12(2) 12(1)"));
    }

    void TripOfTheUserTakesItsLessons()
    {
        CInfoRow row = FakeAgenda::MakeInfoRow(Trip, FakeAgenda::At(8, 0, -1));
        row.end = FakeAgenda::At(9, 50);
        row.target = row.creator;
        QVERIFY(CInfoLite().WriteRow(row));
        // The trip itself began the day before.
        QCOMPARE(Describe(GetDay()), QString("8(1) 8!:30 9! 10:31"));
    }

    // A trip of a lesson's class either shows in that lesson, or marks the lesson and adds a free hour.
    void TripOfAClassShowsInItsLessons_data()
    {
        QTest::addColumn<int>("category");
        QTest::addColumn<QString>("hours");
        QTest::newRow("shown") << Trip << "8:30(1) 9 10:31";
        QTest::newRow("marking") << MarkingTrip << "8!:30 8 9 10:31";
    }
    void TripOfAClassShowsInItsLessons()
    {
        QFETCH(int, category);
        m_agenda->Run("INSERT INTO CourseItem (ID, Course, Item) VALUES (400, 30, 40);");
        CInfoRow row = FakeAgenda::MakeInfoRow(category, FakeAgenda::At(8));
        row.end = FakeAgenda::At(17);
        row.target = {UserType::SeveralTargets, 0, NoID};
        QVERIFY(CInfoLite().WriteRow(row));
        m_agenda->Run("INSERT INTO InfoLink SELECT '1' || GlobalID, GlobalID, 1, 4, 2, NULL FROM Info;");
        QTEST(Describe(GetDay()), "hours");
        m_agenda->data.userData.ReloadDay(FakeAgenda::At(0));
        QTEST(Describe(GetDay()), "hours");
    }

    void AbsencesNeedAnHour()
    {
        CAbsentTypeLite().LoadAll(m_agenda->data.absentTypes);
        // An hour outside the timetable only shows the attendance at its start.
        CInfoRow info = FakeAgenda::MakeInfoRow(Note, FakeAgenda::At(11, 30));
        info.target = {UserType::Course, 30, NoID};
        QVERIFY(CInfoLite().WriteRow(info));
        m_agenda->Run(QString("INSERT INTO AbsentRegistration (Student, Type, Course, ScheduleID, Teacher,"
                              " RegistrationTime) VALUES (21, 1, 30, 300, 70, %1), (21, 1, 30, 300, 70, %2),"
                              " (22, 1, 30, 300, 70, %2);")
                          .arg(CLiteAccessor::DateTimeToSql(FakeAgenda::At(8, 15)),
                              CLiteAccessor::DateTimeToSql(FakeAgenda::At(12))));
        QCOMPARE(Describe(GetDay()), QString("8:30 9 10:31 11:30(1) 12:30"));
        const QVector<CHour*>& hours = GetDay().GetHours()->GetHours();
        QVERIFY(hours.at(0)->IsAttendanceSubmitted());
        QVERIFY(!hours.at(1)->IsAttendanceSubmitted());
    }

    // The lesson at 8:00 is registered as one of course 30. The program has ended since, so only the store tells of it.
    void ARegisteredLessonStaysMarked_data()
    {
        QTest::addColumn<QString>("change");
        QTest::addColumn<QList<int>>("marked");
        QTest::newRow("own") << "" << QList<int>{30};
        QTest::newRow("a colleague's, for a substitute")
            << "UPDATE Course SET Teacher = 8 WHERE ID = 30;" << QList<int>{30};
        QTest::newRow("continued under a new number")
            << "UPDATE Course SET ValidTo = '2024-09-30' WHERE ID = 30;"
               "INSERT INTO Course (ID, ScheduleID, Teacher, WeekFrequency, WeekOffset, ValidFrom)"
               " VALUES (32, 300, 7, 1, 0, '2024-10-01');"
               "UPDATE CourseSchedule SET Course = 32 WHERE ID = 300;"
            << QList<int>{32};
    }
    void ARegisteredLessonStaysMarked()
    {
        QFETCH(QString, change);
        CAbsentTypeLite().LoadAll(m_agenda->data.absentTypes);
        m_agenda->Run("INSERT INTO CourseItem (ID, Course, Item) VALUES (400, 30, 40);" + change);
        // Without an info of his own, a substitute doesn't see the lesson.
        CInfoRow info = FakeAgenda::MakeInfoRow(Note, FakeAgenda::At(8));
        info.courseHour.SetID(300);
        QVERIFY(CInfoLite().WriteRow(info));
        QCOMPARE(GetMarkedCourses(), QList<int>());

        m_agenda->Run("INSERT INTO AbsentRegistration (Student, Type, Course, ScheduleID, Teacher, RegistrationTime)"
                      " VALUES (21, 1, 30, 300, 70, "
                      + CLiteAccessor::DateTimeToSql(FakeAgenda::At(8)) + ");");
        m_agenda->data.userData.Clear(true);
        QTEST(GetMarkedCourses(), "marked");
    }

private:
    CDay& GetDay(int day = 0) { return *m_agenda->data.userData.GetDay(FakeAgenda::At(0, 0, day)); }

    // The courses of Monday's hours that show that attendance was registered.
    QList<int> GetMarkedCourses()
    {
        QList<int> courses;
        for (CHour* hour : GetDay().GetHours()->GetHours()) {
            if (hour->IsAttendanceSubmitted())
                courses.append(hour->GetCourse()->id);
        }
        return courses;
    }

    // Describes each hour as "start:course", with "!" for an hour that has an error.
    static QString Describe(CDay& day)
    {
        QStringList hours;
        for (CHour* hour : day.GetHours()->GetHours()) {
            QString text = QString::number(hour->GetStart().GetTime().hour());
            if (hour->HasError())
                text += '!';
            if (const CCourse* course = hour->GetCourse())
                text += ':' + QString::number(course->id);
            if (!hour->GetInfos().isEmpty())
                text += QString("(%1)").arg(hour->GetInfos().size());
            hours.append(text);
        }
        return hours.join(' ');
    }

    std::unique_ptr<StoreAgenda> m_agenda;
};

ZN_TEST(CDayTest)

#include "CDayTest.moc"
