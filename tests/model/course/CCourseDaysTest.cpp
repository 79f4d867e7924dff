#include "model/course/CCourseDays.h"
#include "model/course/CCourseHour.h"
#include "model/people/CRoom.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QTest>

using namespace Zadeve;

namespace {

constexpr int wednesday = 2;
const COleDateTime today(QDate(2024, 10, 7));

// Two versions of the week grid, each with three hours on Wednesday; room 5 uses the
// second one, which starts an hour later.
void FillWeekGrid(FakeAgenda& agenda)
{
    CZadeveData& data = agenda.data;
    for (int weekTime : {1, 2}) {
        CWeekTimeDay day;
        day.id = weekTime;
        day.weekTime.SetID(weekTime);
        data.GetWeekTimeDays().Add(day.id, std::make_unique<CWeekTimeDay>(day));
        for (int i = 0; i < 3; ++i) {
            CWeekTimeHour hour;
            hour.id = 10 * weekTime + i;
            hour.name = QString::number(i + 1);
            hour.weekTimeDay.SetID(weekTime);
            hour.weekHour = CWeekHourItem::Make(wednesday, i);
            hour.secondFrom = 3600 * (7 + weekTime + i);
            data.AddWeekTimeHour(std::make_unique<CWeekTimeHour>(hour));
        }
    }
    data.LinkWeekTimeHours();
    CRoomRow room;
    room.id = 5;
    room.weekTime.SetID(2);
    agenda.Add(data.GetRooms(), room);
}

std::unique_ptr<CCourseHour> MakeHour(int id, int weekHour, int room = NoID)
{
    CCourseScheduleItem row;
    row.id = id;
    row.weekHour = weekHour;
    row.SetValidTo(COleDateTime(QDate(2024, 12, 20)));
    auto hour = std::make_unique<CCourseHour>(row);
    if (room != NoID)
        hour->rooms.append({CRoomOrID(room)});
    return hour;
}

} // namespace

class CCourseDaysTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void FilesHoursAndFillsTheGaps()
    {
        FakeAgenda agenda;
        FillWeekGrid(agenda);
        CCourseDays days(today, {});
        days.AddCourseHour(MakeHour(1, CWeekHourItem::Make(wednesday, 1), 5));
        days.AddCourseHour(MakeHour(2, CWeekHourItem::Make(wednesday, 1)));
        days.AddCourseHour(MakeHour(3, CWeekHourItem::Make(wednesday, 7)));
        days.AddCourseHour(MakeHour(4, CWeekHourItem::None));
        days.FillGaps();

        QCOMPARE(days.GetValidTo().GetDate(), QDate(2024, 12, 20));
        QVERIFY(!days.GetDay(1));
        // Neither the eighth hour nor no hour at all stands in the grid.
        const auto& slots_ = days.GetDay(wednesday)->GetSlots();
        QCOMPARE(slots_.size(), 3);
        QVERIFY(days.GetDay(0)->GetSlots().isEmpty());
        QCOMPARE(slots_.at(1).size(), 2);
        QCOMPARE(slots_.at(1).at(0)->id, 1);
        CCourseHour* const gap = slots_.at(0).at(0);
        QCOMPARE(gap->id, NoID);
        QCOMPARE(gap->GetHourNumber(), QStringLiteral("1"));
        // The gap takes its time from the week grid of the day's first room.
        QCOMPARE(gap->getFrom().time(), QTime(9, 0));
        QCOMPARE(agenda.data.GetCourseHour(2)->getFrom().time(), QTime(9, 0));
        QVERIFY(agenda.data.GetCourseHour(3)->GetHourNumber().isEmpty());
    }
};

ZN_TEST(CCourseDaysTest)

#include "CCourseDaysTest.moc"
