#include "model/info/CShownInfosConfigurationFilter.h"

#include "model/config/CShownInfosConfiguration.h"

namespace Zadeve {

CShownInfosConfigurationFilter::CShownInfosConfigurationFilter(CShownInfosConfiguration* configuration)
    : CBaseInfoFilter(configuration), m_configuration(configuration)
{
    // BODY
}

bool CShownInfosConfigurationFilter::IsVisible(CInfo*)
{
    // BODY
    return true;
}

} // namespace Zadeve
