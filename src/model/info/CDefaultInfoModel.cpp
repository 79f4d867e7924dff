#include "model/info/CDefaultInfoModel.h"

namespace Zadeve {

CDefaultInfoModel::CDefaultInfoModel(CObjectCache<CDefaultInfo, CGuid>& infos, QObject* parent)
    : CListModel(parent), m_infos(infos)
{
}

int CDefaultInfoModel::CountRows() const
{
    return m_infos.GetSize();
}

QVariant CDefaultInfoModel::data(const QModelIndex& index, int role) const
{
    if (index.row() < 0 || index.row() >= m_infos.GetSize())
        return {};
    CDefaultInfo* const info = m_infos.At(index.row());
    if (role == Display)
        return info->GetText();
    return role == ModelData ? QVariant::fromValue(info) : QVariant();
}

CDefaultInfo* CDefaultInfoModel::Add(CInfoCategory* category)
{
    beginInsertRows({}, m_infos.GetSize(), m_infos.GetSize());
    CDefaultInfo* const info = CreateDefaultInfo(m_infos, category);
    endInsertRows();
    return info;
}

} // namespace Zadeve
