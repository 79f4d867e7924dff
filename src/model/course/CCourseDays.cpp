#include "model/course/CCourseDays.h"

#include "model/course/CCourseHour.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CRoom.h"

namespace Zadeve {

CCourseDays::CCourseDays(const COleDateTime& date, const CValidItemDate& validity) : CValidItemDateAround(date)
{
    static_cast<CValidItemDate&>(*this) = validity;
}

const CCourseDay* CCourseDays::GetDay(int weekday) const
{
    const auto found = m_days.find(weekday);
    return found == m_days.end() ? nullptr : &found->second;
}

void CCourseDays::FillGaps()
{
    for (auto& day : m_days)
        day.second.FillGaps(GetAround(), *this);
}

void CCourseDays::AddCourseHour(std::unique_ptr<CCourseHour> hour)
{
    RestrictTo(*hour);
    CCourseDay& day = m_days[hour->GetWeekday()];
    day.Add(std::move(hour));
}

void CCourseDay::Add(std::unique_ptr<CCourseHour> hour)
{
    CCourseHour* const added = CZadeveData::GetCurrent()->AddCourseHour(std::move(hour));
    if (m_weekTime == NoID) {
        if (const CRoom* room = added->First())
            m_weekTime = room->weekTime.GetID();
        m_weekHour = added->weekHour;
    }
    const CWeekTimeHour* slot = added->GetWeekTimeHour();
    const CWeekTimeDay* day = slot ? slot->weekTimeDay.Get() : nullptr;
    if (!day)
        return;
    const int count = std::max(day->hours.size(), added->GetHour() + 1);
    while (m_slots.size() < count)
        m_slots.append(QList<CCourseHour*>());
    m_slots[added->GetHour()].append(added);
}

void CCourseDay::FillGaps(const COleDateTime& date, CValidItemDate& period)
{
    CZadeveData& data = *CZadeveData::GetCurrent();
    for (int i = 0; i < m_slots.size(); ++i) {
        if (!m_slots.at(i).isEmpty())
            continue;
        const int weekHour = CWeekHourItem::Make(m_weekHour / 256, i);
        data.RestrictToWeekTime(period, m_weekTime, weekHour, date);
        const CWeekTimeHour* slot = data.GetWeekTimeHour(m_weekTime, weekHour, date);
        auto filler = slot ? std::make_unique<CCourseHour>(*slot) : std::make_unique<CCourseHour>();
        filler->weekHour = weekHour;
        m_slots[i].append(data.AddCourseHour(std::move(filler)));
    }
}

} // namespace Zadeve
