#include "model/config/CWeekConfiguration.h"

namespace Zadeve {

void CWeekConfiguration::SetDefaults()
{
    // BODY
}

void CWeekConfiguration::Serialize(CSafeStringBuilder&) const
{
    // BODY
}

void CWeekConfiguration::Deserialize(const QString&)
{
    // BODY
}

void CWeekConfiguration::SetWeekOption(WeekOption option, bool isOn)
{
    const int options = isOn ? m_weekOptions | option : m_weekOptions & ~option;
    if (options == m_weekOptions)
        return;
    m_weekOptions = options;
    Q_EMIT OptionsChanged();
}

} // namespace Zadeve
