#include "model/config/CCourseViewConfiguration.h"

namespace Zadeve {

void CCourseViewConfiguration::SetDefaults()
{
    // BODY
}

void CCourseViewConfiguration::Serialize(CSafeStringBuilder&) const
{
    // BODY
}

void CCourseViewConfiguration::Deserialize(const QString&)
{
    // BODY
}

int CCourseViewConfiguration::GetActiveCourseID()
{
    // BODY
    return m_activeCourseID;
}

void CCourseViewConfiguration::SetActiveCourseID(int courseID)
{
    if (courseID == m_activeCourseID)
        return;
    m_activeCourseID = courseID;
    Q_EMIT ActiveCourseChanged();
}

void CCourseViewConfiguration::SetShowConfig(bool show)
{
    if (show == IsShowConfig())
        return;
    m_options ^= HideConfig;
    Q_EMIT OptionsChanged();
}

} // namespace Zadeve
