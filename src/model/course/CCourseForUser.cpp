#include "model/course/CCourseForUser.h"

#include "model/course/CCourseClass.h"
#include "model/course/CCourseColor.h"
#include "model/course/CCourseColorProvider.h"

namespace Zadeve {

CCourseForUser::CCourseForUser(CCourse* course, CCourseColorProvider& colors)
    : CValidItemDate(*course), m_course(course), m_colors(colors)
{
}

CCourseColor* CCourseForUser::GetCourseColor()
{
    if (!m_courseColor && m_course)
        m_courseColor = m_colors.GetCourseColor(*m_course);
    return m_courseColor;
}

void CCourseForUser::SetHours(const QSet<int>& hourIDs, bool isAllExcept)
{
    m_hourIDs = hourIDs;
    m_isAllExcept = isAllExcept;
}

QQmlListProperty<CCourseClass> CCourseForUser::GetQmlCourseClasses()
{
    return m_course ? m_course->GetQmlCourseClasses() : QQmlListProperty<CCourseClass>();
}

CCourseForUser* CCourseForUserCache::FindInCache(int courseID, const CUserNoQObject& user,
    const COleDateTime& date) const
{
    CCourseForUser* const found = m_courses.Find({courseID, {user.type, user.id}});
    return found && found->Contains(date) ? found : nullptr;
}

CCourseForUser* CCourseForUserCache::MergeIntoCache(std::unique_ptr<CCourseForUser> course, const CUserNoQObject& user,
    const COleDateTime& date)
{
    const int courseID = course->GetCourse()->id;
    CCourseForUser* const found = FindInCache(courseID, user, date);
    return found ? found : m_courses.Add({courseID, {user.type, user.id}}, std::move(course));
}

} // namespace Zadeve
