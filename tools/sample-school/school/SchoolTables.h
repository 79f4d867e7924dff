#pragma once

#include "sample-school/school/People.h"
#include "sample-school/school/Table.h"
#include "sample-school/school/Timetable.h"

#include <map>
#include <memory>

// The tables that are the same for everybody: people, classes, rooms, courses, the
// lesson hours. They hold the last school year and this one, from July on also the next.
// Everything is made when it is first asked for.
class SchoolTables
{
public:
    explicit SchoolTables(const QString& folder);

    const SchoolPlan& Plan() const { return m_plan; }
    const People& Students() const { return m_people; }

    // The years whose timetable is known when the school starts.
    const QVector<int>& KnownYears() const { return m_years; }
    int CurrentYear() const { return m_years.at(1); }
    const Timetable& TimetableOf(int year) const;

    // Returns no rows for the personal tables, which Agenda makes.
    const Rows& RowsOf(int table) const;

    static int KwotelClassId(int schoolClass, int year) { return year % 100 * 100 + schoolClass + 1; }
    static int StudentClassId(int student, int year) { return student * 10 + year - People::FirstYearOf(student) + 1; }
    static int KwotelTeacherId(int teacher) { return 5000 + teacher + 1; }

private:
    Rows Make(int table) const;
    Rows ReadRows(const Table& table) const;
    Rows StudentRows() const;
    Rows ClassRows() const;
    Rows RoomRows() const;
    Rows TeacherRows() const;
    Rows WeekTimeRows(int table) const;
    Rows CurrentWeekRows() const;
    Rows KwotelClassRows(int year) const;
    Rows StudentClassRows(int year) const;
    Rows CourseRows(int table, int year) const;
    void AddStudentCourses(const Timetable::Course& course, int item, int year, Rows& rows) const;

    SchoolPlan m_plan;
    People m_people;
    QVector<int> m_years;
    mutable std::map<int, std::unique_ptr<const Timetable>> m_timetables;
    mutable std::map<int, Rows> m_rows; // The rows made so far, by table number.
};
