#include "model/absence/CAbsentRegistration.h"

#include "model/absence/CAbsentType.h"
#include "model/people/CStudent.h"

namespace Zadeve {

CAbsentType* CAbsentRegistration::GetType() const
{
    return m_row.type.Get();
}
CStudent* CAbsentRegistration::GetStudent() const
{
    return m_row.student.Get();
}

void CAbsentRegistration::SetType(CAbsentType* type)
{
    if (CAbsentTypeOrID(type) == m_row.type)
        return;
    m_row.type = type;
    m_row.changedMode = ChangedMode::Changed;
    Q_EMIT TypeChanged();
}

} // namespace Zadeve
