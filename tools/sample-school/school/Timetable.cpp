#include "sample-school/school/Timetable.h"

#include "sample-school/school/SchoolCalendar.h"
#include "sample-school/school/TimetableMaker.h"

Timetable::Timetable(const SchoolPlan& plan, int year) : m_year(year), m_courses(TimetableMaker(plan, year).Make()) {}

bool Timetable::TakesPlace(const Course& course, const QDate& day) const
{
    const QDate first = SchoolCalendar::FirstDay(m_year);
    if (day < first || day > SchoolCalendar::LastDay(m_year))
        return false;
    switch (course.rhythm) {
    case Rhythm::Weekly: break;
    case Rhythm::WeekOfCycle: return SchoolCalendar::FirstMonday(m_year).daysTo(day) / 7 % 2 == course.week;
    case Rhythm::EveryOther: return (first.dayOfWeek() + first.daysTo(day)) / 7 % 2 == course.week;
    }
    return true;
}
