#include "model/config/CWeekConfiguration.h"

namespace Zadeve {

void CWeekConfiguration::SetDefaults()
{
    CShownInfosConfiguration::SetDefaults();
    SetWeekOptions(0);
}

void CWeekConfiguration::Serialize(CSafeStringBuilder& text) const
{
    text.AppendA("2;");
    SerializeShown(text);
    text.AppendA(";");
    text.AppendInt(m_weekOptions);
}

void CWeekConfiguration::Deserialize(const QString& text)
{
    const QStringList fields = SplitFields(text, 5, 2);
    if (fields.isEmpty())
        return;
    DeserializeShown(fields.at(1), fields.at(2), fields.at(3));
    SetWeekOptions(fields.at(4).toInt());
}

void CWeekConfiguration::SetWeekOption(WeekOption option, bool isOn)
{
    SetWeekOptions(isOn ? m_weekOptions | option : m_weekOptions & ~option);
}

void CWeekConfiguration::SetWeekOptions(int options)
{
    if (options == m_weekOptions)
        return;
    m_weekOptions = options;
    Q_EMIT OptionsChanged();
}

} // namespace Zadeve
