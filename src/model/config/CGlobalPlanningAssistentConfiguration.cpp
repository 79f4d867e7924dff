#include "model/config/CGlobalPlanningAssistentConfiguration.h"

namespace Zadeve {

CGlobalPlanningAssistentConfiguration::CGlobalPlanningAssistentConfiguration(QObject* parent) : QObject(parent)
{
    m_recentInfos.SetOption(CShownInfosConfiguration::S_ShowCoCourses, true);
}

void CGlobalPlanningAssistentConfiguration::SetDefaults()
{
    m_recentInfos.SetDefaults();
    m_recentInfos.SetOption(CShownInfosConfiguration::S_ShowCoCourses, true);
    m_extra = DefaultExtra;
}

void CGlobalPlanningAssistentConfiguration::Serialize(CSafeStringBuilder& text) const
{
    text.AppendA("1;");
    text.AppendInt(m_extra);
    text.AppendA(";");
    m_recentInfos.Serialize(text);
}

void CGlobalPlanningAssistentConfiguration::Deserialize(const QString& text)
{
    if (text.section(';', 0, 0).toInt() != 1 || !text.contains(';'))
        return;
    m_extra = text.section(';', 1, 1).toInt();
    m_recentInfos.Deserialize(text.section(';', 2));
    m_recentInfos.SetShowStudent(false);
    m_recentInfos.SetShowTeacher(true);
    m_recentInfos.SetShowCreatorsEditable(false);
    m_recentInfos.SetShowReadEditable(false);
    m_recentInfos.SetOption(CShownInfosConfiguration::S_ShowCoCourses, true);
}

} // namespace Zadeve
