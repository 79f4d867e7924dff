#include "model/agenda/CDay.h"

#include "model/agenda/CHour.h"

namespace Zadeve {

CDay::CDay(CUserData& userData, const CCourseDay* courseDay, const COleDateTime& date)
    : m_date(StartOfDay(date)), m_userData(userData)
{
    if (courseDay)
        m_hours.Fill(*courseDay, this);
}

CHour* CDay::AddCustomHour()
{
    auto* const hour = new CHour(this);
    m_hours.Add(hour);
    return hour;
}

void CDay::StartHourChanged(CHour* hour) { m_hours.Reposition(hour); }

void CDay::PlaceInfo(CInfo*)
{
    // BODY
}

void CDay::AddAbsenceHours(const CUserNoQObject&)
{
    // BODY
}

} // namespace Zadeve
