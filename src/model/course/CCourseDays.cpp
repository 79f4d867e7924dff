#include "model/course/CCourseDays.h"

#include "model/course/CCourseHour.h"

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
        day.second.FillGaps(GetAround());
}

void CCourseDay::Add(std::unique_ptr<CCourseHour>)
{
    // BODY
}

void CCourseDay::FillGaps(const COleDateTime&)
{
    // BODY
}

void CCourseDays::AddCourseHour(std::unique_ptr<CCourseHour>)
{
    // BODY
}

} // namespace Zadeve
