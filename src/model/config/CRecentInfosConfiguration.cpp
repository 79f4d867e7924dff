#include "model/config/CRecentInfosConfiguration.h"

namespace Zadeve {

void CRecentInfosConfiguration::SetDefaults()
{
    // BODY
}

void CRecentInfosConfiguration::Serialize(CSafeStringBuilder&) const
{
    // BODY
}

void CRecentInfosConfiguration::Deserialize(const QString&)
{
    // BODY
}

} // namespace Zadeve
