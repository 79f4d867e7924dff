#include "model/config/CInfoConfiguration.h"

#include "model/memory/CZadeveData.h"
#include "model/people/CLogin.h"

namespace Zadeve {

CInfoConfiguration::CInfoConfiguration(QObject* parent) : QObject(parent)
{
    SetDefaults();
}

void CInfoConfiguration::SetVisibleParts(Parts parts)
{
    if (parts == m_visibleParts)
        return;
    m_visibleParts = parts;
    Q_EMIT VisiblePartsChanged();
}

void CInfoConfiguration::SetDefaults()
{
    const bool isTeacher = CZadeveData::GetCurrent()->GetLogin()->GetUser()->IsTeacher();
    const Parts parts = P_DayOfWeek | P_Date | P_Hour | P_Subject | P_Info;
    SetVisibleParts(isTeacher ? parts : parts | P_Class);
}

} // namespace Zadeve
