#include "model/info/CInfoConfigurationFilter.h"

#include "model/info/CInfo.h"
#include "model/info/CShowedInfoCategoryModel.h"

namespace Zadeve {

CInfoConfigurationFilter::CInfoConfigurationFilter(CShowedInfoCategoryModel* categories)
    : CBaseInfoFilter(categories), m_categories(categories)
{
    connect(categories, &QAbstractItemModel::dataChanged, this,
        [this](const QModelIndex&, const QModelIndex&, const QVector<int>& roles) { OnDataChanged(roles); });
}

bool CInfoConfigurationFilter::IsVisible(CInfo* info)
{
    const CInfoCategory* category = info->GetCategory();
    return category && m_categories->IsShown(*category) && info->IsVisibleForUser();
}

void CInfoConfigurationFilter::OnDataChanged(const QVector<int>& roles)
{
    if (roles.isEmpty() || roles.contains(CInfoCategoryModel::Visible))
        Q_EMIT FilterChanged();
}

} // namespace Zadeve
