#include "model/config/CShownInfosConfiguration.h"

#include "model/info/CShownInfosConfigurationFilter.h"
#include "model/store/CZadeveData.h"

namespace Zadeve {

CShownInfosConfiguration::CShownInfosConfiguration(QObject* parent)
    : QObject(parent), m_categories(CZadeveData::GetCurrent()->GetInfoCategories(), this), m_infoOptions(S_ShowStudent | S_ShowTeacher)
{
}

void CShownInfosConfiguration::SetDefaults()
{
    // BODY
}

void CShownInfosConfiguration::SetInfoOptions(InfoOptions options)
{
    if (options == m_infoOptions)
        return;
    m_infoOptions = options;
    Q_EMIT InfoOptionsChanged();
}

void CShownInfosConfiguration::SetShowCreatorsEditable(bool editable)
{
    if (editable == m_isShowCreatorsEditable)
        return;
    m_isShowCreatorsEditable = editable;
    Q_EMIT InfoOptionsChanged();
}

void CShownInfosConfiguration::SetShowReadEditable(bool editable)
{
    if (editable == m_isShowReadEditable)
        return;
    m_isShowReadEditable = editable;
    Q_EMIT InfoOptionsChanged();
}

void CShownInfosConfiguration::SetOption(InfoOption option, bool isOn)
{
    InfoOptions options = m_infoOptions;
    SetInfoOptions(options.setFlag(option, isOn));
}

CBaseInfoFilter* CShownInfosConfiguration::GetInfoFilter()
{
    if (!m_filter)
        m_filter = new CShownInfosConfigurationFilter(this);
    return m_filter;
}

void CShownInfosConfiguration::SerializeShown(CSafeStringBuilder&) const
{
    // BODY
}

void CShownInfosConfiguration::DeserializeShown(const QString&, const QString&, const QString&)
{
    // BODY
}

} // namespace Zadeve
