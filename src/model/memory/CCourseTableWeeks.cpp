#include "model/base/TableRows.h"
#include "model/memory/SchoolCalendar.h"

namespace Zadeve {

bool CCourseTable::IsValidOn(const COleDateTime& date) const
{
    if (!Contains(date))
        return false;
    if (weeks)
        return IsWeekSelected(weeks, date);
    if (weekFrequency <= 1)
        return true;
    // A Sunday belongs to the week that follows it.
    const QDate from = rhythmFrom.GetDate();
    const std::int64_t week = from.isNull() ? 0 : (from.dayOfWeek() + from.daysTo(date.GetDate())) / 7;
    return week % weekFrequency == weekOffset;
}

} // namespace Zadeve
