#include "model/base/CListModel.h"

namespace Zadeve {

CListModel::CListModel(QObject* parent, std::initializer_list<CommonRole> roles) : QAbstractListModel(parent)
{
    static const QHash<int, QByteArray> names{{Display, "display"}, {CheckState, "checkState"},
        {ModelData, "modelData"}};
    for (CommonRole role : roles)
        m_roleNames.insert(role, names.value(role));
}

} // namespace Zadeve
