#include "model/course/CCourseHour.h"

#include "model/course/CCourse.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CRoom.h"

namespace Zadeve {

namespace {

QDateTime TodayAt(int second)
{
    return {QDate::currentDate(), second < 0 ? QTime() : QTime(0, 0).addSecs(second)};
}

} // namespace

CCourseHour::CCourseHour(const CWeekTimeHour& slot, QObject* parent) : QObject(parent), m_weekTimeHour(slot)
{
    weekHour = slot.weekHour;
}

CCourseHour::CCourseHour(const CCourseScheduleItem& row, QObject* parent)
    : QObject(parent), CValidItemDate(row), course(row.course.GetID()), m_inTimetable(row)
{
    id = row.id;
    weekHour = row.weekHour;
}

CCourse* CCourseHour::GetCourse() const
{
    return course.Get();
}

QString CCourseHour::GetHourNumber()
{
    const CWeekTimeHour* slot = GetWeekTimeHour();
    return slot ? slot->name : QCString();
}

QDateTime CCourseHour::getFrom()
{
    const CWeekTimeHour* slot = GetWeekTimeHour();
    return TodayAt(slot ? slot->secondFrom : -1);
}

QDateTime CCourseHour::getTo()
{
    const CWeekTimeHour* slot = GetWeekTimeHour();
    return TodayAt(slot ? slot->secondTo : -1);
}

int CCourseHour::GetWeekTimeID() const
{
    const CRoom* room = First();
    return room && room->weekTime.GetID() != 0 ? room->weekTime.GetID() : NoID;
}

const CWeekTimeHour* CCourseHour::GetWeekTimeHour()
{
    if (!m_weekTimeHour) {
        if (const CWeekTimeHour* slot =
                CZadeveData::GetCurrent()->GetWeekTimeHour(GetWeekTimeID(), weekHour, GetNearest(COleDateTime::Now())))
            m_weekTimeHour = *slot;
    }
    return m_weekTimeHour ? &*m_weekTimeHour : nullptr;
}

void CCourseHour::RestrictToWeekTime(const COleDateTime& date)
{
    CZadeveData::GetCurrent()->RestrictToWeekTime(*this, GetWeekTimeID(), weekHour, date);
}

} // namespace Zadeve
