#include "model/info/CInfoStudentTargetModelLeerjaars.h"

#include "model/info/CInfoStudentTargetModelClasses.h"

namespace Zadeve {

CInfoStudentTargetModelLeerjaars::CInfoStudentTargetModelLeerjaars(CInfo*, const CShownStudents&, QObject* parent)
    : QAbstractListModel(parent)
{
    // BODY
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
