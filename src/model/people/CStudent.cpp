#include "model/people/CStudent.h"

#include "model/people/CClass.h"

namespace Zadeve {

QString CStudent::GetFullName() const
{
    return name + ' ' + firstName;
}

QString CStudent::GetFullNameWithClass() const
{
    const CClass* held = schoolClass.Get();
    return QStringLiteral("%1 (%2)").arg(GetFullName(), held ? held->GetShownAbbreviation() : QString());
}

} // namespace Zadeve
