#include "model/agenda/CAbsentRegistrationModel.h"
#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/course/CCourse.h"
#include "model/people/CShowedUser.h"
#include "store/support/StoreAgenda.h"
#include "store/tables/CAbsentTypeLite.h"
#include "support/TestMain.h"

#include <QSignalSpy>

using namespace Zadeve;

namespace {

constexpr int Present = 1;
constexpr int Absent = 2;

} // namespace

// Hours beside the timetable and their attendance, on the real tables with their keys.
// On Tuesday 8 October course 100 has a lesson from 10:25 to 11:15, with three students.
class ExtraHoursTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void init()
    {
        m_agenda = std::make_unique<StoreAgenda>();
        m_agenda->Run("INSERT INTO AbsentType (ID, State) VALUES (1, 1), (2, 3);");
        CAbsentTypeLite().LoadAll(m_agenda->data.absentTypes);
    }
    void cleanup() { m_agenda.reset(); }

    // The editor moves the end first, so for a moment the hour lasts from midnight.
    void LeavesTheLessonsAttendanceAlone()
    {
        QVERIFY(Register(*FindHour(At(10, 25)), Absent));
        CHour& extra = AddHour(At(17));
        QCOMPARE(Stored(), QString("10:25 222"));
        QVERIFY(!extra.GetAbsentModel()->IsSubmitted());
        QVERIFY(Register(extra, Present));
        QCOMPARE(Stored(), QString("10:25 222, 17:00 111"));
    }

    void MovingAnHourMovesWhatItHolds()
    {
        AddCategory();
        CHour* const hour = GetDay().AddCustomHour();
        QCOMPARE(GetDay().GetHours()->GetHours().first(), hour);
        const CInfo* info = hour->AddInfo(m_agenda->data.GetInfoCategory(1));
        hour->SetEnd(At(18, 30));
        hour->SetStart(At(18));
        QCOMPARE(GetDay().GetHours()->GetHours().last(), hour);
        QCOMPARE(info->GetStart(), At(18));
        QCOMPARE(info->GetEnd(), At(18, 30));
        QVERIFY(hour->MayChangeHour());
        QVERIFY(!FindHour(At(10, 25))->MayChangeHour());
    }

    // The registrations move even though no screen had loaded them before the move.
    void MovingAnHourMovesItsRegistrations()
    {
        m_agenda->Run("INSERT INTO AbsentRegistration VALUES ('0000000000001-0000000000000', 1, 1, NULL, 100, 5000, 70,"
                      + CLiteAccessor::DateTimeToSql(At(17)) + ", 2);");
        CHour& hour = *FindHour(At(17));
        hour.SetStart(At(16));
        QCOMPARE(Stored(), QString("16:00 1"));
        QCOMPARE(m_agenda->host.uploads, 1);

        // After a move that couldn't be written, the registrations move with the next save.
        QSignalSpy failed(&hour, &CHour::attendanceMoveFailed);
        m_agenda->Run("CREATE TRIGGER Refuse BEFORE INSERT ON AbsentRegistration"
                      " BEGIN SELECT RAISE(FAIL, 'full'); END;");
        hour.SetStart(At(15));
        QCOMPARE(failed.size(), 1);
        m_agenda->Run("DROP TRIGGER Refuse;");
        QVERIFY(hour.GetAbsentModel()->save());
        QCOMPARE(Stored(), QString("15:00 1"));
    }

    void ACourseCanBeLinked()
    {
        AddCategory();
        CHour* const hour = GetDay().AddCustomHour();
        const CInfo* before = hour->AddInfo(m_agenda->data.GetInfoCategory(1));
        QVERIFY(hour->MayLinkCourse());
        hour->SetCourse(m_agenda->data.GetCourse(100, At(0)));
        QVERIFY(hour->IsCourseWithoutHour());
        const CInfo* after = hour->AddInfo(m_agenda->data.GetInfoCategory(1));
        for (const CInfo* info : {before, after})
            QCOMPARE(info->GetRow().target, (CUserNoQObject{UserType::Course, 100, NoID}));

        m_agenda->data.GetShowedUser()->ShowStudent(1);
        CHour* const ofStudent = GetDay().AddCustomHour();
        ofStudent->SetCourse(m_agenda->data.GetCourse(100, At(0)));
        QVERIFY(!ofStudent->GetCourse());
    }

    void WaitsAtTheLastFreeTime_data()
    {
        QTest::addColumn<QTime>("taken");
        QTest::addColumn<bool>("isRegistered");
        QTest::addColumn<QString>("others");
        QTest::newRow("a lesson's attendance") << QTime(10, 25) << true << ", 10:25 222";
        QTest::newRow("a lesson without any") << QTime(10, 25) << false << "";
        QTest::newRow("another extra hour") << QTime(9, 45) << true << ", 09:45 222";
    }
    void WaitsAtTheLastFreeTime()
    {
        QFETCH(QTime, taken);
        QFETCH(bool, isRegistered);
        QFETCH(QString, others);
        const COleDateTime start = At(taken.hour(), taken.minute());
        CHour& other = FindHour(start) ? *FindHour(start) : AddHour(start);
        QVERIFY(!isRegistered || Register(other, Absent));
        CHour& extra = AddHour(At(7));
        QVERIFY(Register(extra, Present));

        Move(extra, start);
        QCOMPARE(Stored(), "07:00 111" + others);
        QVERIFY(!Register(extra, Present));
        QCOMPARE(Stored(), "07:00 111" + others);
        Move(extra, At(7, 30));
        QCOMPARE(Stored(), "07:30 111" + others);
    }

    void ANewHourTakesNothingOver_data()
    {
        QTest::addColumn<int>("hour");
        QTest::newRow("where every new hour begins") << 0;
        QTest::newRow("moved there before its course is linked") << 17;
    }
    void ANewHourTakesNothingOver()
    {
        QFETCH(int, hour);
        QVERIFY(Register(AddHour(At(hour)), Absent));
        const QString stored = Stored();
        m_agenda->data.userData.Clear(true);
        CHour& extra = *GetDay().AddCustomHour();
        Move(extra, At(hour));
        extra.SetCourse(m_agenda->data.GetCourse(100, At(0)));
        QVERIFY(!Register(extra, Present));
        Move(extra, At(18));
        QCOMPARE(Stored(), stored);
    }

    void MovesWhatIsStoredNotWhatWasCancelled()
    {
        CHour& extra = AddHour(At(17));
        QVERIFY(Register(extra, Present));
        m_agenda->Run("UPDATE AbsentRegistration SET ChangedMode = 2;");
        extra.GetAbsentModel()->setTypeForAll(m_agenda->data.absentTypes.Find(Absent));
        Move(extra, At(18));
        QCOMPARE(Stored(), QString("18:00 111"));
        QCOMPARE(m_agenda->database.Read("SELECT max(ChangedMode) FROM AbsentRegistration;").toInt(), 0);
    }

    void ALessonPrefersTheRowsAtItsStart()
    {
        QVERIFY(Register(AddHour(At(10, 30)), Present));
        m_agenda->Run("INSERT INTO AbsentRegistration SELECT NULL, Student, 2, NULL, Course, ScheduleID, Teacher, "
                      + CLiteAccessor::DateTimeToSql(At(10, 25)) + ", 2 FROM AbsentRegistration;");
        const CAbsentRegistrationModel& model = *FindHour(At(10, 25))->GetAbsentModel();
        const QVariant first = model.index(0).data(CAbsentRegistrationModel::ModelData);
        QCOMPARE(first.value<CAbsentRegistration*>()->GetRow().type.GetID(), Absent);
    }

    // A lesson has the attendance of its own time, however long its infos last.
    void EachLessonOfTwoHasItsAttendance_data()
    {
        QTest::addColumn<COleDateTime>("infoEnd");
        QTest::newRow("an info for both") << At(12, 5);
        QTest::newRow("an info without a time") << At(0);
    }
    void EachLessonOfTwoHasItsAttendance()
    {
        QFETCH(COleDateTime, infoEnd);
        m_agenda->Run(QString("INSERT INTO CourseSchedule VALUES (5, 100, 259, '2024-09-01', NULL);"
                              "INSERT INTO Info (CourseSchedule, ScheduleID, Date, EndDate, Category, CreatorType,"
                              " Creator) VALUES (1, 5000, %1, %2, 1, 285, 7);")
                          .arg(CLiteAccessor::DateTimeToSql(std::min(At(10, 25), infoEnd)))
                          .arg(CLiteAccessor::DateTimeToSql(infoEnd)));
        AddCategory();
        QVERIFY(Register(*FindHour(At(11, 15)), Absent));
        CHour& first = *FindHour(At(10, 25));
        QCOMPARE(first.GetInfos().size(), 1);
        QVERIFY(!first.GetAbsentModel()->IsSubmitted());
        QVERIFY(Register(first, Present));
        QCOMPARE(Stored(), QString("10:25 111, 11:15 222"));
        m_agenda->data.userData.Clear(true);
        QVERIFY(FindHour(At(10, 25))->GetAbsentModel()->IsSubmitted());
    }

    // Two courses were registered at one time, at which there is also a note without a course.
    void EveryRegisteredCourseShows()
    {
        const QString time = CLiteAccessor::DateTimeToSql(At(17));
        m_agenda->Run(QString("INSERT INTO AbsentRegistration VALUES (NULL, 1, 1, NULL, 100, 5000, 70, %1, 2),"
                              " (NULL, 4, 1, NULL, 102, 5002, 70, %1, 2);"
                              "INSERT INTO Info (Date, EndDate, Category, CreatorType, Creator)"
                              " VALUES (%1, %1, 1, 285, 7);")
                          .arg(time));
        AddCategory();
        QStringList courses;
        for (CHour* hour : GetDay().GetHours()->GetHours()) {
            if (hour->GetStart() == At(17))
                courses.append(hour->GetCourse() ? QString::number(hour->GetCourse()->id) : QString("note"));
        }
        QCOMPARE(courses.join(' '), QString("note 100 102"));
    }

    // Course 102 has 4A$1 beside 4B until November.
    void HasTheCourseOfItsDay()
    {
        const QDate october(2024, 10, 9);
        m_agenda->Run(QString("INSERT INTO AbsentRegistration VALUES (NULL, 4, 1, NULL, 102, 5002, 70, %1, 2);"
                              "INSERT INTO Info (Date, EndDate, Category, ScheduleID, CreatorType, Creator, TargetType,"
                              " Target) VALUES (%2, %2, 1, 5002, 285, 7, 18, 102);")
                          .arg(CLiteAccessor::DateTimeToSql(At(17, 0, october)))
                          .arg(CLiteAccessor::DateTimeToSql(At(18, 0, october))));
        AddCategory();
        GetDay();
        m_agenda->data.userData.GetDay(StoreAgenda::Day("2024-12-10"));
        for (int start : {18, 17}) {
            CHour* const hour = FindHour(At(start, 0, october));
            QVERIFY(hour);
            QCOMPARE(hour->GetCourse()->GetCourseClasses().size(), 2);
        }
    }

    // A colleague's course loses class 4A$1 in November. Ann has his infos for a lesson before that and for one after.
    void AColleaguesLessonKeepsItsCourse()
    {
        const QList<QDate> dates{{2024, 12, 10}, {2024, 10, 8}};
        m_agenda->Run("UPDATE Course SET Teacher = 8 WHERE ID = 102;"
                      "INSERT INTO CourseSchedule VALUES (5, 102, 257, '2024-09-01', NULL);");
        for (const QDate& date : dates)
            m_agenda->Run(QString("INSERT INTO Info (CourseSchedule, ScheduleID, Date, EndDate, Category, CreatorType,"
                                  " Creator, TargetType, Target) VALUES (5, 5002, %1, %2, 1, 285, 8, 285, 7);")
                              .arg(CLiteAccessor::DateTimeToSql(At(9, 20, date)))
                              .arg(CLiteAccessor::DateTimeToSql(At(10, 10, date))));
        AddCategory();
        for (const QDate& date : dates) {
            m_agenda->data.currentDate = COleDateTime(date);
            CHour* const hour = FindHour(At(9, 20, date));
            QVERIFY(hour);
            QCOMPARE(hour->GetCourse()->GetCourseClasses().size(), date.month() == 10 ? 2 : 1);
        }
    }

private:
    void AddCategory()
    {
        CInfoCategoryRow category;
        category.id = 1;
        FakeAgenda::Add<CInfoCategory>(m_agenda->data.GetInfoCategories(), category);
    }
    CDay& GetDay() { return *m_agenda->data.userData.GetDay(At(0)); }
    CHour* FindHour(const COleDateTime& start)
    {
        for (CHour* hour : m_agenda->data.userData.GetDay(start)->GetHours()->GetHours()) {
            if (hour->GetStart() == start && hour->GetCourse())
                return hour;
        }
        return nullptr;
    }
    CHour& AddHour(const COleDateTime& start)
    {
        CHour& hour = *GetDay().AddCustomHour();
        hour.SetCourse(m_agenda->data.GetCourse(100, start));
        Move(hour, start);
        return hour;
    }
    // Moves the hour in the way that the hour editor does.
    static void Move(CHour& hour, const COleDateTime& start)
    {
        if (hour.GetEnd() < start)
            hour.SetEnd(start);
        hour.SetStart(start);
    }
    bool Register(CHour& hour, int type)
    {
        CAbsentRegistrationModel& model = *hour.GetAbsentModel();
        model.update();
        model.setTypeForAll(m_agenda->data.absentTypes.Find(type));
        return model.save();
    }
    // Describes each time of the day with the attendance types that are stored for it.
    QString Stored()
    {
        return m_agenda->database
            .Read("SELECT group_concat(Line, ', ') FROM (SELECT strftime('%H:%M ', RegistrationTime + 2415018.5001)"
                  " || group_concat(Type, '') AS Line FROM AbsentRegistration GROUP BY RegistrationTime);")
            .toString();
    }

    std::unique_ptr<StoreAgenda> m_agenda;
};

ZN_TEST(ExtraHoursTest)

#include "ExtraHoursTest.moc"
