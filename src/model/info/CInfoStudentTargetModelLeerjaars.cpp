#include "model/info/CInfoStudentTargetModelLeerjaars.h"

#include "model/info/CInfo.h"
#include "model/info/CInfoStudentTargetModelClasses.h"
#include "model/memory/CZadeveData.h"
#include "model/memory/SchoolCalendar.h"
#include "model/people/CKwotelClass.h"

namespace Zadeve {

CInfoStudentTargetModelLeerjaars::CInfoStudentTargetModelLeerjaars(CInfo* info, const CShownStudents& shownStudents, QObject* parent)
    : QAbstractListModel(parent)
{
    int previous = -1;
    const int year = SchoolYearOfDate(info->GetStart().GetDate());
    for (const CKwotelClass* kwotelClass : CZadeveData::GetCurrent()->GetKwotelClassesOfYear(year)) {
        const int leerjaar = kwotelClass->leerjaar;
        if (std::exchange(previous, leerjaar) != leerjaar)
            m_rows.append(new CInfoStudentTargetModelClasses(info, leerjaar, shownStudents, this));
    }
}

int CInfoStudentTargetModelLeerjaars::rowCount(const QModelIndex& parent) const
{
    return parent.isValid() ? 0 : m_rows.size();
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

QHash<int, QByteArray> CInfoStudentTargetModelLeerjaars::roleNames() const
{
    return {{Display, "display"}, {Classes, "classes"}};
}

} // namespace Zadeve
