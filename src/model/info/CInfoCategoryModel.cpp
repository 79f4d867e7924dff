#include "model/info/CInfoCategoryModel.h"

namespace Zadeve {

CInfoCategoryModel::CInfoCategoryModel(const CObjectCache<CInfoCategory>& categories, bool isShowDeleted,
    bool isShowActivities, QObject* parent)
    : CListModel(parent), m_categories(categories), m_isShowDeleted(isShowDeleted), m_isShowActivities(isShowActivities)
{
}

bool CInfoCategoryModel::IsListed(const CInfoCategory& category) const
{
    if (!category.deleted.IsNull() && !m_isShowDeleted)
        return false;
    return category.IsActivity() ? m_isShowActivities : !(category.options & CInfoCategory::NotOffered);
}

CInfoCategory* CInfoCategoryModel::CategoryAt(int row) const
{
    for (int i = 0; i < m_categories.GetSize(); ++i) {
        CInfoCategory* const category = m_categories.At(i);
        if (IsListed(*category) && row-- == 0)
            return category;
    }
    return nullptr;
}

int CInfoCategoryModel::CountRows() const
{
    int count = 0;
    for (int i = 0; i < m_categories.GetSize(); ++i)
        count += IsListed(*m_categories.At(i));
    return count;
}

QVariant CInfoCategoryModel::data(const QModelIndex& index, int role) const
{
    CInfoCategory* const category = CategoryAt(index.row());
    if (category && role == Display)
        return QString(category->name);
    return category && role == ModelData ? QVariant::fromValue(category) : QVariant();
}

void CInfoCategoryModel::FollowCategories()
{
    const int count = CountRows();
    if (count != m_toldCount) {
        beginResetModel();
        m_toldCount = count;
        endResetModel();
    } else if (count > 0) {
        Q_EMIT dataChanged(index(0), index(count - 1));
    }
}

} // namespace Zadeve
