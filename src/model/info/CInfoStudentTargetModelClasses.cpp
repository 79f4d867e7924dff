#include "model/info/CInfoStudentTargetModelClasses.h"

#include "model/info/CInfoStudentTargetModelClass.h"
#include "model/people/CKwotelClass.h"

namespace Zadeve {

CInfoStudentTargetModelClasses::CInfoStudentTargetModelClasses(CInfo*, int leerjaar, const CShownStudents&, QObject* parent)
    : QAbstractListModel(parent), m_leerjaar(leerjaar)
{
    // BODY
}

int CInfoStudentTargetModelClasses::rowCount(const QModelIndex& parent) const
{
    return parent.isValid() ? 0 : m_rows.size();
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

QHash<int, QByteArray> CInfoStudentTargetModelClasses::roleNames() const
{
    return {{Display, "display"}, {Students, "students"}};
}

} // namespace Zadeve
