#include "model/config/CGlobalPlanningAssistentConfiguration.h"

namespace Zadeve {

CGlobalPlanningAssistentConfiguration::CGlobalPlanningAssistentConfiguration(QObject* parent) : QObject(parent)
{
    m_recentInfos.SetOption(CShownInfosConfiguration::S_ShowCoCourses, true);
}

void CGlobalPlanningAssistentConfiguration::SetDefaults()
{
    // BODY
}

void CGlobalPlanningAssistentConfiguration::Serialize(CSafeStringBuilder&) const
{
    // BODY
}

void CGlobalPlanningAssistentConfiguration::Deserialize(const QString&)
{
    // BODY
}

} // namespace Zadeve
