#include "model/info/CShowedInfoCategoryModel.h"

#include "model/info/CInfoConfigurationFilter.h"

namespace Zadeve {

CShowedInfoCategoryModel::CShowedInfoCategoryModel(const CObjectCache<CInfoCategory>& categories, QObject* parent)
    : CInfoCategoryModel(categories, false, true, parent)
{
}

QVariant CShowedInfoCategoryModel::data(const QModelIndex&, int) const
{
    // BODY
    return {};
}

bool CShowedInfoCategoryModel::setData(const QModelIndex&, const QVariant&, int)
{
    // BODY
    return false;
}

Qt::ItemFlags CShowedInfoCategoryModel::flags(const QModelIndex& index) const
{
    return CInfoCategoryModel::flags(index) | Qt::ItemIsEditable;
}

QHash<int, QByteArray> CShowedInfoCategoryModel::roleNames() const
{
    QHash<int, QByteArray> names = CInfoCategoryModel::roleNames();
    names.insert(Visible, "visible");
    return names;
}

bool CShowedInfoCategoryModel::IsShown(const CInfoCategory& category) const
{
    return category.IsInSurvey() ? !m_hiddenSurvey.contains(category.id) : m_shownOther.contains(category.id);
}

void CShowedInfoCategoryModel::toggleAll()
{
    // BODY
}

CInfoConfigurationFilter* CShowedInfoCategoryModel::GetInfoFilter()
{
    if (!m_filter)
        m_filter = new CInfoConfigurationFilter(this);
    return m_filter;
}

void CShowedInfoCategoryModel::SetShown(int, bool)
{
    // BODY
}

void CShowedInfoCategoryModel::ShowAll()
{
    // BODY
}

void CShowedInfoCategoryModel::HideAll()
{
    // BODY
}

void CShowedInfoCategoryModel::SetShownCategories(const QSet<int>&, const QSet<int>&)
{
    // BODY
}

} // namespace Zadeve
