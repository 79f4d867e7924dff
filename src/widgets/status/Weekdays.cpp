#include "widgets/status/Weekdays.h"

#include "base/text/CLanguageLocale.h"

namespace {

QCString GetDayName(int weekday, const std::array<QString, 7>& names)
{
    const int index = WeekdayToIndex(weekday);
    return index < 7 ? QCString(names[static_cast<std::size_t>(index)]) : QCString();
}

int GetWeekday(const QDateTime& date)
{
    return date.date().dayOfWeek() % 7 + 1;
}

// Returns the days from weekday `from` forward to weekday `to`. For equal weekdays that is 0 with allowSame, and 7
// without.
int GetDistance(int from, int to, bool allowSame)
{
    const int days = (to - from + 7) % 7;
    return days == 0 && !allowSame ? 7 : days;
}

} // namespace

int WeekdayToIndex(int weekday)
{
    if (weekday == 1)
        return 6;
    return weekday >= 2 && weekday <= 7 ? weekday - 2 : 7;
}

QCString GetShortDayName(int weekday)
{
    return GetDayName(weekday, GetDayNames().shortNames);
}

QCString GetLongDayName(int weekday)
{
    return GetDayName(weekday, GetDayNames().longNames);
}

void MoveToNextWeekday(QDateTime& date, int weekday, bool allowSame)
{
    if (date.isValid())
        date = date.addDays(GetDistance(GetWeekday(date), weekday, allowSame));
}

void MoveToPreviousWeekday(QDateTime& date, int weekday, bool allowSame)
{
    if (date.isValid())
        date = date.addDays(-GetDistance(weekday, GetWeekday(date), allowSame));
}
