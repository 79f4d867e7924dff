#include "model/course/CCourseDays.h"
#include "model/course/CCourseHour.h"
#include "model/course/CCoursesForUser.h"
#include "store/support/StoreAgenda.h"
#include "store/tables/CAdvancedScheduleLite.h"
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
};

ZN_TEST(CAdvancedScheduleLiteTest)

#include "CAdvancedScheduleLiteTest.moc"
