#include "model/agenda/CAlignedHours.h"

namespace Zadeve {

CAlignedHours::CAlignedHours(QObject* parent) : QAbstractListModel(parent) { m_rows.reserve(24); }

int CAlignedHours::rowCount(const QModelIndex& parent) const { return parent.isValid() ? 0 : m_rows.size(); }

QVariant CAlignedHours::data(const QModelIndex&, int) const
{
    // BODY
    return {};
}

QHash<int, QByteArray> CAlignedHours::roleNames() const
{
    return {{ModelData, "modelData"}, {AlignIndex, "alignIndex"}};
}

void CAlignedHours::SetSource(CHours*)
{
    // BODY
}

} // namespace Zadeve
