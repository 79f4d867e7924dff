#pragma once

#include "sample-school/school/People.h"
#include "sample-school/school/SchoolPlan.h"

#include <QDate>

// The courses of one school year with their hours and rooms, generated from the plan.
class Timetable
{
public:
    struct Hour
    {
        int id;
        SchoolPlan::Hour time;
        int room;
    };

    // A course takes place every week or every other week. The web service has two ways to write the latter: as weeks
    // of the school's cycle, or as a frequency that counts from the course's first day.
    enum class Rhythm { Weekly, WeekOfCycle, EveryOther };

    struct Course
    {
        int id;
        qint64 scheduleId;
        int teacher;
        int subject; // The subject's id.
        QString subjectName;
        QVector<int> classes;
        Audience audience;
        Rhythm rhythm;
        int week; // The week of the fortnight, 0 or 1.
        QVector<Hour> hours;
    };

    // Throws std::runtime_error when the plan leaves a lesson without an hour.
    Timetable(const SchoolPlan& plan, int year);

    int Year() const { return m_year; }
    const QVector<Course>& Courses() const { return m_courses; }

    bool TakesPlace(const Course& course, const QDate& day) const;

private:
    int m_year;
    QVector<Course> m_courses;
};
