#include "model/info/CPlanningAssistent.h"

#include "model/agenda/CHour.h"
#include "model/config/CPlanningAssistentConfiguration.h"
#include "model/store/CZadeveData.h"

namespace Zadeve {

CPlanningAssistent::CPlanningAssistent(CHour* hour, QObject* parent)
    : QObject(parent), m_hour(hour), m_user(CZadeveData::GetCurrent()->GetLogin(), this), m_infos(nullptr, this),
      m_configuration(new CPlanningAssistentConfiguration(this))
{
    // BODY
}

CPlanningAssistent::~CPlanningAssistent() = default;

bool CPlanningAssistent::HasPlanningAssistent()
{
    // BODY
    return false;
}

void CPlanningAssistent::ReReadStudents()
{
    m_infos.Clear();
    Reload(true);
}

void CPlanningAssistent::TablesUpdated(const QList<TableNumber>& tables)
{
    if (!tables.contains(TableNumber::Info))
        return;
    m_infos.SetMergeMode(true);
    Reload(false);
    m_infos.SetMergeMode(false);
}

void CPlanningAssistent::Reload(bool)
{
    // BODY
}

} // namespace Zadeve
