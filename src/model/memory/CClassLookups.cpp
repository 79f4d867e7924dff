#include "model/people/CClass.h"

#include "model/base/ReadOnlyList.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CStudent.h"

namespace Zadeve {

QQmlListProperty<CStudent> CClass::GetQmlStudents()
{
    if (CZadeveData* data = CZadeveData::GetCurrent())
        UpdateStudentsForDate(data->GetCurrentDate().GetDate());
    return MakeReadOnlyList(this, m_students);
}

} // namespace Zadeve
