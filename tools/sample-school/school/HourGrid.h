#pragma once

#include <cstddef>
#include <vector>

// Finds an hour of the week for every lesson, so that no class and no teacher is in
// two places at once.
class HourGrid
{
public:
    struct Course
    {
        std::vector<int> classes;
        int teacher;
        std::vector<int> hours{}; // Place fills in these hours.
    };

    // Hours are numbered through the week; dayOfHour tells the day of each.
    HourGrid(int classes, int teachers, std::vector<int> dayOfHour);

    // Gives the course one more hour a week; false when none can be found. Only lessons of a single class can be moved
    // to make room, so courses of several classes must be placed first.
    bool Place(Course& course);

    bool IsTeacherFree(int teacher, int hour) const { return !Teachers(teacher, hour); }
    void Occupy(int teacher, int hour, Course& course) { Teachers(teacher, hour) = &course; }

private:
    using Cell = Course*;

    Cell& Classes(int schoolClass, int hour) { return m_classes[Index(schoolClass, hour)]; }
    const Cell& Classes(int schoolClass, int hour) const { return m_classes[Index(schoolClass, hour)]; }
    Cell& Teachers(int teacher, int hour) { return m_teachers[Index(teacher, hour)]; }
    const Cell& Teachers(int teacher, int hour) const { return m_teachers[Index(teacher, hour)]; }
    std::size_t Index(int who, int hour) const { return std::size_t(who) * m_dayOfHour.size() + std::size_t(hour); }

    bool AreClassesFree(const Course& course, int hour) const;
    int BestFreeHour(const Course& course) const;
    int LessonsOnDay(const Course& course, int hour) const;
    bool MakeRoom(const Course& course);
    bool Exchange(int teacher, int wanted, int other);
    void Put(Course& course, int hour);
    void Take(Course& course, int hour);

    std::vector<int> m_dayOfHour;
    std::vector<Cell> m_classes;
    std::vector<Cell> m_teachers;
};
