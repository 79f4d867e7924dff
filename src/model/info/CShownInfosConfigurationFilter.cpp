#include "model/info/CShownInfosConfigurationFilter.h"

#include "model/config/CShownInfosConfiguration.h"
#include "model/course/CCourse.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoConfigurationFilter.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CShowedUser.h"

namespace Zadeve {

CShownInfosConfigurationFilter::CShownInfosConfigurationFilter(CShownInfosConfiguration* configuration)
    : CBaseInfoFilter(configuration), m_configuration(configuration)
{
    connect(configuration, &CShownInfosConfiguration::InfoOptionsChanged, this, &CBaseInfoFilter::FilterChanged);
    connect(configuration->GetShowedInfoCategories()->GetInfoFilter(), &CBaseInfoFilter::FilterChanged, this,
        &CBaseInfoFilter::FilterChanged);
}

bool CShownInfosConfigurationFilter::IsVisible(CInfo* info)
{
    if (!m_configuration->IsShowRead() && info->IsRead())
        return false;
    return m_configuration->GetShowedInfoCategories()->GetInfoFilter()->IsVisible(info)
           && IsCreatorShown(*info, *CZadeveData::GetCurrent()->GetShowedUser());
}

// In a student's agenda the info's creator decides; in a teacher's agenda, the teacher of the info's course.
bool CShownInfosConfigurationFilter::IsCreatorShown(const CInfo& info, const CUserNoQObject& shownUser) const
{
    const int creator = info.GetRow().creator.type;
    if (shownUser.IsStudent() && creator == UserType::Student)
        return m_configuration->IsShowStudent();
    if (shownUser.IsStudent() && creator == UserType::Teacher)
        return m_configuration->IsShowTeacher();
    if (!shownUser.IsTeacher() || m_configuration->GetInfoOptions().testFlag(CShownInfosConfiguration::S_ShowCoCourses))
        return true;
    const CCourse* course = info.GetCourse();
    return !course || !course->IsOtherTeachersCourse(shownUser);
}

} // namespace Zadeve
