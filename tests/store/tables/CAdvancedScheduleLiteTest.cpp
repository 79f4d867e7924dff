#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/course/CCourseDays.h"
#include "model/course/CCourseHour.h"
#include "model/course/CCoursesForUser.h"
#include "store/support/StoreAgenda.h"
#include "store/tables/CAdvancedScheduleLite.h"
#include "store/tables/CInfoCategoryLite.h"
#include "support/TestMain.h"

using namespace Zadeve;

namespace {

QString GetRooms(const CCourseHour& hour)
{
    QStringList rooms;
    for (const CRoomRef& room : hour.rooms)
        rooms.append(QString::number(room.room.GetID()));
    return rooms.join(',');
}

} // namespace

class CAdvancedScheduleLiteTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void ReadsTheHoursOfAWeek_data()
    {
        QTest::addColumn<QString>("date");
        QTest::addColumn<QString>("hours");
        QTest::addColumn<QString>("period");
        QTest::newRow("first room") << "2024-10-07"
                                    << "1:30,32 2:33"
                                    << "2024-10-03..2024-10-09";
        QTest::newRow("second room") << "2024-10-11"
                                     << "1:31,32 2:33"
                                     << "2024-10-10..2024-10-13";
        QTest::newRow("moved hour") << "2024-10-14"
                                    << "1:31,32 3:"
                                    << "2024-10-14..2024-10-31";
    }
    void ReadsTheHoursOfAWeek()
    {
        QFETCH(QString, date);
        StoreAgenda agenda;
        const COleDateTime day = StoreAgenda::Day(date);
        const CCoursesForUser& courses = *agenda.data.userData.GetCoursesForUser(day);
        CCourseDays days(day, courses);
        CAdvancedScheduleLite().LoadSchedule(courses, day, days);
        QTEST(ToText(days), "period");

        QStringList hours;
        for (int weekday : {1, 3}) {
            for (const QList<CCourseHour*>& slot : days.GetDay(weekday)->GetSlots()) {
                for (const CCourseHour* hour : slot)
                    hours.append(QStringLiteral("%1:%2").arg(hour->id).arg(GetRooms(*hour)));
            }
        }
        QTEST(hours.join(' '), "hours");
    }

    // From January on, Tuesday's third hour begins five minutes later.
    void ALessonBeginsWhenItDidOnItsDay_data()
    {
        QTest::addColumn<QString>("change");
        QTest::newRow("in another week grid")
            << "UPDATE WeekTimeDay SET ValidTo = '2024-12-31';"
               "INSERT INTO WeekTimeDay (ID, WeekTime, WeekDay, ValidFrom) VALUES (21, 2, 2, '2025-01-01');"
               "INSERT INTO WeekTimeHour (ID, WeekTimeDay, WeekHour, SecondFrom, SecondTo)"
               " VALUES (40, 21, 258, 37800, 40800);";
        QTest::newRow("in the same grid")
            << "UPDATE WeekTimeHour SET ValidTo = '2024-12-31' WHERE ID = 12;"
               "INSERT INTO WeekTimeHour (ID, WeekTimeDay, WeekHour, SecondFrom, SecondTo, ValidFrom)"
               " VALUES (40, 1, 258, 37800, 40800, '2025-01-01');";
    }
    void ALessonBeginsWhenItDidOnItsDay()
    {
        QFETCH(QString, change);
        StoreAgenda agenda;
        agenda.Run(change);
        agenda.data.ClearCaches();
        agenda.data.LoadAll();
        for (const char* start : {"2024-10-08T10:25", "2025-01-07T10:30", "2024-12-17T10:25"}) {
            const QDateTime time = QDateTime::fromString(start, Qt::ISODate);
            const QVector<CHour*> hours = agenda.data.userData.GetDay(time)->GetHours()->GetHours();
            const auto lesson =
                std::find_if(hours.cbegin(), hours.cend(), [](CHour* hour) { return hour->GetScheduleID() == 5000; });
            QVERIFY2(lesson != hours.cend(), start);
            QCOMPARE((*lesson)->GetStart().GetQDateTime(), time);
        }
    }

    // From January on, Tuesday's second hour, in which there is no lesson, begins five minutes later.
    void AFreeHourBeginsWhenItDidOnItsDay()
    {
        StoreAgenda agenda;
        agenda.Run("UPDATE WeekTimeHour SET ValidTo = '2024-12-31' WHERE ID = 11;"
                   "INSERT INTO WeekTimeHour (ID, WeekTimeDay, WeekHour, SecondFrom, SecondTo, ValidFrom)"
                   " VALUES (40, 1, 257, 33900, 36900, '2025-01-01');");
        agenda.data.ClearCaches();
        agenda.data.LoadAll();
        for (const char* start : {"2024-12-17T09:20", "2025-01-07T09:25", "2024-12-10T09:20"}) {
            const QDateTime time = QDateTime::fromString(start, Qt::ISODate);
            CHour* const second = agenda.data.userData.GetDay(time)->GetHours()->GetHours().at(1);
            QCOMPARE(second->GetStart().GetQDateTime(), time);
        }
    }

    // Course 100 takes place every other week. Its lesson gets another room on 10 October.
    void AnInfoInALessonThatSkipsTheWeekIsNoError()
    {
        StoreAgenda agenda;
        agenda.Run("UPDATE Course SET WeekFrequency = 2 WHERE ID = 100;"
                   "INSERT INTO InfoCategory (ID) VALUES (1);"
                   "INSERT INTO Info (ScheduleID, CourseSchedule, Date, EndDate, Category, CreatorType, Creator)"
                   " VALUES (5000, 1, '2024-10-15', '2024-10-15', 1, 285, 7);");
        CInfoCategoryLite().LoadAll(agenda.data.GetInfoCategories());
        for (const char* date : {"2024-10-16", "2024-10-08", "2024-10-15"}) {
            for (CHour* hour : agenda.data.userData.GetDay(StoreAgenda::Day(date))->GetHours()->GetHours())
                QVERIFY2(!hour->HasError(), date);
        }
    }
};

ZN_TEST(CAdvancedScheduleLiteTest)

#include "CAdvancedScheduleLiteTest.moc"
