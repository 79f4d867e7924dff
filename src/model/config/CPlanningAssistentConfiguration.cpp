#include "model/config/CPlanningAssistentConfiguration.h"

#include "model/memory/CZadeveData.h"

namespace Zadeve {

CGlobalPlanningAssistentConfiguration* CPlanningAssistentConfiguration::GetGlobalConfiguration() const
{
    return CZadeveData::GetCurrent()->GetGlobalPlanningAssistentConfiguration();
}

} // namespace Zadeve
