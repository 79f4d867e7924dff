#include "model/config/CRecentInfosConfiguration.h"

#include "model/memory/CZadeveData.h"
#include "model/people/CLogin.h"

namespace Zadeve {

CRecentInfosConfiguration::CRecentInfosConfiguration(QObject* parent) : CShownInfosConfiguration(parent)
{
    ShowClasses();
}

// This list shows the classes for every kind of user, because a teacher tells lessons apart by them.
void CRecentInfosConfiguration::ShowClasses()
{
    m_infoConfiguration.SetVisibleParts(m_infoConfiguration.GetVisibleParts() | CInfoConfiguration::P_Class);
}

void CRecentInfosConfiguration::SetDefaults()
{
    CShownInfosConfiguration::SetDefaults();
    m_infoConfiguration.SetDefaults();
    ShowClasses();
    m_extra = 0;
}

void CRecentInfosConfiguration::Serialize(CSafeStringBuilder& text) const
{
    text.AppendA("2;");
    SerializeShown(text);
    text.AppendA(";");
    text.AppendInt(m_infoConfiguration.GetVisibleParts());
    text.AppendA(";");
    text.AppendInt(m_extra);
}

void CRecentInfosConfiguration::Deserialize(const QString& text)
{
    const QStringList fields = SplitFields(text, 5, 2);
    if (fields.isEmpty())
        return;
    DeserializeShown(fields.at(1), fields.at(2), fields.at(3));
    CInfoConfiguration::Parts parts(fields.at(4).toInt());
    // Version 1 of the text had no flag for the classes yet.
    if (fields.first().toInt() < 2 && CZadeveData::GetCurrent()->GetLogin()->GetUser()->IsTeacher())
        parts |= CInfoConfiguration::P_Class;
    m_infoConfiguration.SetVisibleParts(parts);
    m_extra = fields.value(5).toInt();
}

} // namespace Zadeve
