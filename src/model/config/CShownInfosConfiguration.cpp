#include "model/config/CShownInfosConfiguration.h"

#include "model/info/CShownInfosConfigurationFilter.h"
#include "model/memory/CZadeveData.h"

namespace Zadeve {

namespace {

// Appends the ids in ascending order, each followed by a blank, and then a ";".
void AppendIDs(CSafeStringBuilder& text, const QSet<int>& ids)
{
    QList<int> sorted = ids.values();
    std::sort(sorted.begin(), sorted.end());
    for (int id : qAsConst(sorted)) {
        text.AppendInt(id);
        text.AppendA(" ");
    }
    text.AppendA(";");
}

QSet<int> ReadIDs(const QString& text)
{
    QSet<int> ids;
    for (const QString& id : text.split(' ', Qt::SkipEmptyParts))
        ids.insert(id.toInt());
    return ids;
}

} // namespace

CShownInfosConfiguration::CShownInfosConfiguration(QObject* parent)
    : QObject(parent), m_categories(CZadeveData::GetCurrent()->GetInfoCategories(), this),
      m_infoOptions(S_ShowStudent | S_ShowTeacher)
{
}

void CShownInfosConfiguration::SetDefaults()
{
    m_categories.SetShownCategories({}, {});
    SetInfoOptions(S_ShowStudent | S_ShowTeacher);
    SetShowCreatorsEditable(true);
    SetShowReadEditable(true);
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

void CShownInfosConfiguration::SerializeShown(CSafeStringBuilder& text) const
{
    AppendIDs(text, m_categories.GetHiddenSurvey());
    AppendIDs(text, m_categories.GetShownOther());
    text.AppendInt(m_infoOptions);
}

void CShownInfosConfiguration::DeserializeShown(const QString& hiddenSurvey, const QString& shownOther,
    const QString& options)
{
    m_categories.SetShownCategories(ReadIDs(hiddenSurvey), ReadIDs(shownOther));
    SetInfoOptions(InfoOptions(options.toInt()));
}

} // namespace Zadeve
