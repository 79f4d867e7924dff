#include "model/absence/CAbsentTypeModel.h"

namespace Zadeve {

int CAbsentTypeModel::CountRows() const
{
    return m_types.GetCount();
}

QVariant CAbsentTypeModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid() || index.row() >= m_types.GetCount())
        return {};
    CAbsentType* const type = m_types.At(index.row());
    if (role == Display)
        return QString(type->name);
    return role == ModelData ? QVariant::fromValue(type) : QVariant();
}

} // namespace Zadeve
