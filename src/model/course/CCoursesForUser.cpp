#include "model/course/CCoursesForUser.h"

namespace Zadeve {

CCoursesForUser::CCoursesForUser(const CUserNoQObject& user, const COleDateTime& around, QObject* parent)
    : QObject(parent), CValidItemDateAround(around), m_user(user)
{
}

void CCoursesForUser::Add(CCourseForUser* course)
{
    RestrictTo(*course);
    m_courses.append(course);
}

QList<CCourse*> CCoursesForUser::GetHeldCourses() const
{
    QList<CCourse*> held;
    for (const CCourseForUser* course : m_courses) {
        if (course->GetCourse())
            held.append(course->GetCourse());
    }
    return held;
}

CCourseForUser* CCoursesForUser::FindCourseForUser(int courseID) const
{
    for (CCourseForUser* course : m_courses) {
        if (course->GetCourse() && course->GetCourse()->id == courseID)
            return course;
    }
    return nullptr;
}

CCourseForUser* CCoursesForUser::FindSchedule(std::int64_t scheduleID) const
{
    for (CCourseForUser* course : m_courses) {
        if (scheduleID != NoScheduleID && course->GetCourse() && course->GetCourse()->scheduleID == scheduleID)
            return course;
    }
    return nullptr;
}

} // namespace Zadeve
