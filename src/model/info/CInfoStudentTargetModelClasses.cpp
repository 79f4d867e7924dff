#include "model/info/CInfoStudentTargetModelClasses.h"

#include "model/info/CInfo.h"
#include "model/info/CInfoStudentTargetModelClass.h"
#include "model/memory/CZadeveData.h"
#include "model/memory/SchoolCalendar.h"
#include "model/people/CKwotelClass.h"

namespace Zadeve {

CInfoStudentTargetModelClasses::CInfoStudentTargetModelClasses(CInfo* info, int leerjaar,
    const CShownStudents& shownStudents, QObject* parent)
    : CListModel(parent, {Display}), m_leerjaar(leerjaar)
{
    AddRole(Students, "students");
    const int year = SchoolYearOfDate(info->GetStart().GetDate());
    for (CKwotelClass* kwotelClass : CZadeveData::GetCurrent()->GetKwotelClassesOfYear(year)) {
        if (kwotelClass->leerjaar != leerjaar)
            continue;
        m_rows.append(new CInfoStudentTargetModelClass(kwotelClass, info, shownStudents, this));
        m_isPreferExpanded |= m_rows.last()->IsPreferParentExpanded();
    }
}

int CInfoStudentTargetModelClasses::CountRows() const
{
    return m_rows.size();
}

QVariant CInfoStudentTargetModelClasses::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    CInfoStudentTargetModelClass* const students = m_rows.at(index.row());
    if (role == Display)
        return QString(students->GetKwotelClass().abbreviation);
    return role == Students ? QVariant::fromValue(students) : QVariant();
}

} // namespace Zadeve
