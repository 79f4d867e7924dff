#include "model/info/CInfoStudentTargetModelLeerjaars.h"

#include "model/info/CInfo.h"
#include "model/info/CInfoStudentTargetModelClasses.h"
#include "model/memory/CZadeveData.h"
#include "model/memory/SchoolCalendar.h"
#include "model/people/CKwotelClass.h"

namespace Zadeve {

CInfoStudentTargetModelLeerjaars::CInfoStudentTargetModelLeerjaars(CInfo* info, const CShownStudents& shownStudents,
    QObject* parent)
    : CListModel(parent, {Display})
{
    AddRole(Classes, "classes");
    int previous = -1;
    const int year = SchoolYearOfDate(info->GetStart().GetDate());
    for (const CKwotelClass* kwotelClass : CZadeveData::GetCurrent()->GetKwotelClassesOfYear(year)) {
        const int leerjaar = kwotelClass->leerjaar;
        if (std::exchange(previous, leerjaar) != leerjaar)
            m_rows.append(new CInfoStudentTargetModelClasses(info, leerjaar, shownStudents, this));
    }
}

int CInfoStudentTargetModelLeerjaars::CountRows() const
{
    return m_rows.size();
}

QVariant CInfoStudentTargetModelLeerjaars::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    CInfoStudentTargetModelClasses* const classes = m_rows.at(index.row());
    if (role == Display)
        return QString::number(classes->GetLeerjaar());
    return role == Classes ? QVariant::fromValue(classes) : QVariant();
}

} // namespace Zadeve
