#include "sample-school/school/TimetableMaker.h"

#include <algorithm>
#include <stdexcept>

namespace {

using Kind = SchoolPlan::Lesson::Kind;

std::vector<int> DaysOfHours(const SchoolPlan& plan)
{
    std::vector<int> days;
    for (const SchoolPlan::Hour& hour : plan.Hours())
        days.push_back(hour.weekHour / 256);
    return days;
}

// Ids begin with the two last digits of the year, so that no two years share one.
int FirstId(int year, int places)
{
    return year % 100 * places;
}

} // namespace

TimetableMaker::TimetableMaker(const SchoolPlan& plan, int year)
    : m_plan(plan), m_year(year), m_grid(plan.Classes().size(), plan.Teachers().size(), DaysOfHours(plan)),
      m_roomWeeks(size_t(plan.Hours().size()), std::vector<int>(size_t(plan.Rooms().size()))),
      m_lastHourId(FirstId(year, 100000))
{
    for (const SchoolPlan::Teacher& teacher : plan.Teachers())
        m_hoursLeft.push_back(teacher.hours);
}

QVector<Timetable::Course> TimetableMaker::Make()
{
    CollectBlocks();
    PlaceHours();
    FindSecondTeachers();
    for (const Block& block : m_blocks)
        AddCourses(block);
    return m_courses;
}

void TimetableMaker::CollectBlocks()
{
    Block* waiting = nullptr; // A shared lesson that waits for a second class of the same year.
    for (int i = 0; i < m_plan.Classes().size(); ++i) {
        const SchoolPlan::Class& schoolClass = m_plan.Classes().at(i);
        for (const SchoolPlan::Lesson& lesson : schoolClass.lessons) {
            if (lesson.together && waiting
                && m_plan.Classes().at(waiting->course.classes.front()).year == schoolClass.year) {
                waiting->course.classes.push_back(i);
                waiting = nullptr;
                continue;
            }
            const QStringList subjects = lesson.subjects.mid(0, lesson.kind == Kind::TakeTurns ? 2 : 1);
            const int teacher = FindTeacher(subjects);
            m_hoursLeft[size_t(teacher)] -= lesson.hours;
            m_blocks.push_back({&lesson, {{i}, teacher}});
            if (lesson.together)
                waiting = &m_blocks.back();
        }
    }
}

// Returns the teacher of these subjects who has the most hours left. With `freeFor`, only teachers who are free during
// that course count, and the result is -1 when there is none; without it, finding nobody throws.
int TimetableMaker::FindTeacher(const QStringList& subjects, const HourGrid::Course* freeFor)
{
    int best = -1;
    for (int i = 0; i < m_plan.Teachers().size(); ++i) {
        const QStringList& taught = m_plan.Teachers().at(i).subjects;
        const bool able = std::all_of(subjects.begin(), subjects.end(),
            [&](const QString& subject) { return taught.contains(subject); });
        const bool free = !freeFor || std::all_of(freeFor->hours.begin(), freeFor->hours.end(), [&](int hour) {
            return m_grid.IsTeacherFree(i, hour);
        });
        if (able && free && (best < 0 || m_hoursLeft[size_t(i)] > m_hoursLeft[size_t(best)]))
            best = i;
    }
    if (best < 0 && !freeFor)
        throw std::runtime_error(("Nobody teaches " + subjects.join(" and ")).toStdString());
    return best;
}

// Lessons that two classes share can't be moved to make room for others, so they are placed first.
void TimetableMaker::PlaceHours()
{
    for (const bool together : {true, false}) {
        for (Block& block : m_blocks) {
            if (block.lesson->together != together)
                continue;
            for (int hour = 0; hour < block.lesson->hours; ++hour) {
                if (!m_grid.Place(block.course))
                    throw std::runtime_error(("No hour left for " + block.lesson->subjects.first()).toStdString());
            }
        }
    }
    for (Block& block : m_blocks)
        std::sort(block.course.hours.begin(), block.course.hours.end());
}

void TimetableMaker::FindSecondTeachers()
{
    for (Block& block : m_blocks) {
        if (block.lesson->kind != Kind::Choice)
            continue;
        const int teacher = FindTeacher(block.lesson->subjects.mid(1), &block.course);
        if (teacher < 0)
            continue;
        block.secondTeacher = teacher;
        m_hoursLeft[size_t(teacher)] -= block.lesson->hours;
        for (const int hour : block.course.hours)
            m_grid.Occupy(teacher, hour, block.course);
    }
}

void TimetableMaker::AddCourses(const Block& block)
{
    AddCourse(block, 0, block.course.teacher);
    if (block.lesson->kind == Kind::TakeTurns)
        AddCourse(block, 1, block.course.teacher);
    else if (block.secondTeacher >= 0)
        AddCourse(block, 1, block.secondTeacher);
}

void TimetableMaker::AddCourse(const Block& block, int part, int teacher)
{
    using Rhythm = Timetable::Rhythm;

    const int firstClass = block.course.classes.front();
    const int number = m_courses.size() + 1;
    Timetable::Course course;
    course.id = FirstId(m_year, 10000) + number;
    course.scheduleId = m_year * Q_INT64_C(10000000000) + number;
    course.teacher = teacher;
    course.subjectName = block.lesson->subjects.at(part);
    course.subject = m_plan.SubjectId(course.subjectName);
    course.classes = QVector<int>(block.course.classes.begin(), block.course.classes.end());
    course.audience = block.secondTeacher < 0 ? Audience::Everybody
                      : part == 0             ? Audience::FirstChoice
                                              : Audience::SecondChoice;
    course.rhythm = block.lesson->kind != Kind::TakeTurns           ? Rhythm::Weekly
                    : m_plan.Classes().at(firstClass).year % 2 == 1 ? Rhythm::WeekOfCycle
                                                                    : Rhythm::EveryOther;
    course.week = course.rhythm == Rhythm::Weekly ? 0 : part;
    for (const int hour : block.course.hours) {
        const int room = FindRoom(course, m_plan.ClassRoom(firstClass), hour);
        course.hours.append({++m_lastHourId, m_plan.Hours().at(hour), room});
    }
    m_courses.append(course);
}

// Takes a free room that is meant for the subject, else the class's own room, else any free one.
int TimetableMaker::FindRoom(const Timetable::Course& course, int home, int hour)
{
    std::vector<int>& used = m_roomWeeks[size_t(hour)];
    const int weeks = course.rhythm == Timetable::Rhythm::Weekly ? 3 : 1 << course.week;
    const auto isFree = [&](int room) { return (used[size_t(room)] & weeks) == 0; };

    int found = -1;
    for (int i = 0; i < m_plan.Rooms().size() && found < 0; ++i) {
        if (isFree(i) && m_plan.Rooms().at(i).subjects.contains(course.subjectName))
            found = i;
    }
    if (found < 0 && isFree(home))
        found = home;
    for (int i = m_plan.Rooms().size() - 1; i >= 0 && found < 0; --i) {
        if (isFree(i))
            found = i;
    }
    if (found < 0)
        throw std::runtime_error("Too few rooms");
    used[size_t(found)] |= weeks;
    return found;
}
