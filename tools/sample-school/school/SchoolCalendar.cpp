#include "sample-school/school/SchoolCalendar.h"

int SchoolCalendar::YearOf(const QDate& day)
{
    return day.month() >= 9 ? day.year() : day.year() - 1;
}

QDate SchoolCalendar::FirstDay(int year)
{
    return {year, 9, 1};
}

QDate SchoolCalendar::LastDay(int year)
{
    return {year + 1, 8, 31};
}

QDate SchoolCalendar::FirstMonday(int year)
{
    const QDate first = FirstDay(year);
    return first.addDays(1 - first.dayOfWeek());
}

QString SchoolCalendar::Stamp(const QDate& day, int secondOfDay)
{
    const qint64 date = day.year() * 10000 + day.month() * 100 + day.day();
    const int time = secondOfDay / 3600 * 10000 + secondOfDay / 60 % 60 * 100 + secondOfDay % 60;
    return QString::number(date * 1000000 + time);
}

QString SchoolCalendar::Stamp(const QDateTime& time)
{
    return Stamp(time.date(), time.time().msecsSinceStartOfDay() / 1000);
}

QString SchoolCalendar::EndOfDay(const QDate& day)
{
    return Stamp(day, 24 * 60 * 60 - 1);
}
