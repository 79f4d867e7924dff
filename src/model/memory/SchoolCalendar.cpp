#include "model/memory/SchoolCalendar.h"

#include "model/base/TableRows.h"
#include "model/memory/CZadeveData.h"

namespace Zadeve {

int SchoolYearOfDate(const QDate& date)
{
    if (date.isNull())
        return -1;
    // The Sunday of the date's week lies in the new year from 31 August on.
    const QDate sunday = date.addDays(7 - date.dayOfWeek());
    const bool hasStarted = sunday >= QDate(date.year(), 8, 31);
    return hasStarted ? date.year() : date.year() - 1;
}

int WeekdayIndex(const COleDateTime& date)
{
    return date.IsValid() ? date.GetDate().dayOfWeek() - 1 : 6;
}

bool IsWeekSelected(const std::optional<std::uint64_t>& weeks, const COleDateTime& date)
{
    if (!weeks)
        return true;
    CZadeveData& data = *CZadeveData::GetCurrent();
    const std::int64_t count = data.GetWeekCount(date);
    if (count <= 1)
        return *weeks & 1;
    const std::int64_t week = data.GetCurrentWeek(date).WeekIndex(date) % count;
    const std::int64_t bit = week < 0 ? week + count : week;
    return bit < 64 && (*weeks >> bit & 1);
}

} // namespace Zadeve
