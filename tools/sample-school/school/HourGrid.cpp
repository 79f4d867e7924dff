#include "sample-school/school/HourGrid.h"

#include "sample-school/school/Dice.h"

#include <algorithm>

HourGrid::HourGrid(int classes, int teachers, std::vector<int> dayOfHour)
    : m_dayOfHour(std::move(dayOfHour)), m_classes(size_t(classes) * m_dayOfHour.size()),
      m_teachers(size_t(teachers) * m_dayOfHour.size())
{
}

bool HourGrid::Place(Course& course)
{
    int hour = BestFreeHour(course);
    if (hour < 0 && MakeRoom(course))
        hour = BestFreeHour(course);
    if (hour < 0)
        return false;
    Put(course, hour);
    return true;
}

bool HourGrid::AreClassesFree(const Course& course, int hour) const
{
    return std::none_of(course.classes.begin(), course.classes.end(),
        [&](int schoolClass) { return Classes(schoolClass, hour) != nullptr; });
}

// Returns the free hour on the day with the fewest lessons of this course so far, or -1 when the teacher and the
// classes are never free together.
int HourGrid::BestFreeHour(const Course& course) const
{
    int best = -1;
    int fewest = 0;
    const int hours = int(m_dayOfHour.size());
    const int start = Throw(hours, quint64(course.teacher), quint64(course.classes.front()), course.hours.size());
    for (int i = 0; i < hours; ++i) {
        const int hour = (start + i) % hours;
        if (!IsTeacherFree(course.teacher, hour) || !AreClassesFree(course, hour))
            continue;
        const int lessons = LessonsOnDay(course, hour);
        if (best < 0 || lessons < fewest) {
            best = hour;
            fewest = lessons;
        }
    }
    return best;
}

int HourGrid::LessonsOnDay(const Course& course, int hour) const
{
    return int(std::count_if(course.hours.begin(), course.hours.end(),
        [&](int other) { return m_dayOfHour[size_t(other)] == m_dayOfHour[size_t(hour)]; }));
}

// Moves other lessons so that the teacher becomes free in an hour in which the course's classes are free.
bool HourGrid::MakeRoom(const Course& course)
{
    const int hours = int(m_dayOfHour.size());
    for (int wanted = 0; wanted < hours; ++wanted) {
        if (!AreClassesFree(course, wanted))
            continue;
        for (int other = 0; other < hours; ++other) {
            if (IsTeacherFree(course.teacher, other) && Exchange(course.teacher, wanted, other))
                return true;
        }
    }
    return false;
}

// Moves the teacher's lesson from the wanted hour to the other one. The lesson that its class had there moves to the
// wanted hour, which may displace a lesson of another teacher, and so on. The chain always ends, because the first
// teacher is free in the other hour. Nothing moves when a lesson of several classes stands in the way.
bool HourGrid::Exchange(int teacher, int wanted, int other)
{
    std::vector<Course*> toOther;
    std::vector<Course*> toWanted;
    while (Course* const first = Teachers(teacher, wanted)) {
        if (first->classes.size() > 1)
            return false;
        toOther.push_back(first);
        Course* const second = Classes(first->classes.front(), other);
        if (!second)
            break;
        if (second->classes.size() > 1)
            return false;
        toWanted.push_back(second);
        teacher = second->teacher;
    }

    for (Course* const course : toOther)
        Take(*course, wanted);
    for (Course* const course : toWanted)
        Take(*course, other);
    for (Course* const course : toOther)
        Put(*course, other);
    for (Course* const course : toWanted)
        Put(*course, wanted);
    return true;
}

void HourGrid::Put(Course& course, int hour)
{
    for (const int schoolClass : course.classes)
        Classes(schoolClass, hour) = &course;
    Teachers(course.teacher, hour) = &course;
    course.hours.push_back(hour);
}

void HourGrid::Take(Course& course, int hour)
{
    for (const int schoolClass : course.classes)
        Classes(schoolClass, hour) = nullptr;
    Teachers(course.teacher, hour) = nullptr;
    course.hours.erase(std::find(course.hours.begin(), course.hours.end(), hour));
}
