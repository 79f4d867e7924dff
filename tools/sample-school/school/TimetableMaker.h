#pragma once

#include "sample-school/school/HourGrid.h"
#include "sample-school/school/Timetable.h"

#include <deque>

// Makes the courses of a year: finds the teachers, the hours and the rooms.
class TimetableMaker
{
public:
    TimetableMaker(const SchoolPlan& plan, int year);

    QVector<Timetable::Course> Make();

private:
    // What one lesson of the plan becomes: one course, or two that share the hours.
    struct Block
    {
        const SchoolPlan::Lesson* lesson;
        HourGrid::Course course;
        int secondTeacher = -1;
    };

    void CollectBlocks();
    int FindTeacher(const QStringList& subjects, const HourGrid::Course* freeFor = nullptr);
    void PlaceHours();
    void FindSecondTeachers();
    void AddCourses(const Block& block);
    void AddCourse(const Block& block, int part, int teacher);
    int FindRoom(const Timetable::Course& course, int home, int hour);

    const SchoolPlan& m_plan;
    int m_year;
    std::deque<Block> m_blocks;   // A deque, because the grid points to the blocks' courses.
    std::vector<int> m_hoursLeft; // The hours that each teacher can still give.
    HourGrid m_grid;
    std::vector<std::vector<int>> m_roomWeeks; // By hour and room, a bit for each week in which it is taken.
    QVector<Timetable::Course> m_courses;
    int m_lastHourId;
};
