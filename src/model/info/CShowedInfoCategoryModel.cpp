#include "model/info/CShowedInfoCategoryModel.h"

#include "model/info/CInfoConfigurationFilter.h"

namespace Zadeve {

CShowedInfoCategoryModel::CShowedInfoCategoryModel(const CObjectCache<CInfoCategory>& categories, QObject* parent)
    : CInfoCategoryModel(categories, false, true, parent)
{
    AddRole(Visible, "visible");
}

QVariant CShowedInfoCategoryModel::data(const QModelIndex& index, int role) const
{
    if (role != Visible)
        return CInfoCategoryModel::data(index, role);
    const CInfoCategory* category = CategoryAt(index.row());
    return category ? QVariant(IsShown(*category)) : QVariant();
}

bool CShowedInfoCategoryModel::setData(const QModelIndex& index, const QVariant& value, int role)
{
    if (role != Visible)
        return false;
    SetShown(index.row(), value.toBool());
    return true;
}

Qt::ItemFlags CShowedInfoCategoryModel::flags(const QModelIndex& index) const
{
    return CInfoCategoryModel::flags(index) | Qt::ItemIsEditable;
}

bool CShowedInfoCategoryModel::IsShown(const CInfoCategory& category) const
{
    return category.IsInSurvey() ? !m_hiddenSurvey.contains(category.id) : m_shownOther.contains(category.id);
}

void CShowedInfoCategoryModel::toggleAll()
{
    bool isAllShown = true;
    for (int row = 0; row < rowCount() && isAllShown; ++row)
        isAllShown = IsShown(*CategoryAt(row));
    SetAllShown(!isAllShown);
}

void CShowedInfoCategoryModel::SetAllShown(bool isShown)
{
    for (int row = 0; row < rowCount(); ++row)
        SetShown(row, isShown);
}

CInfoConfigurationFilter* CShowedInfoCategoryModel::GetInfoFilter()
{
    if (!m_filter)
        m_filter = new CInfoConfigurationFilter(this);
    return m_filter;
}

void CShowedInfoCategoryModel::SetShown(int row, bool isShown)
{
    const CInfoCategory* category = CategoryAt(row);
    if (!category || isShown == IsShown(*category))
        return;
    // Each set lists the exceptions to the default, so a change toggles the id's membership.
    QSet<int>& exceptions = category->IsInSurvey() ? m_hiddenSurvey : m_shownOther;
    if (!exceptions.remove(category->id))
        exceptions.insert(category->id);
    Q_EMIT dataChanged(index(row), index(row), {Visible});
}

void CShowedInfoCategoryModel::SetShownCategories(const QSet<int>& hiddenSurvey, const QSet<int>& shownOther)
{
    if (hiddenSurvey == m_hiddenSurvey && shownOther == m_shownOther)
        return;
    m_hiddenSurvey = hiddenSurvey;
    m_shownOther = shownOther;
    if (const int count = rowCount())
        Q_EMIT dataChanged(index(0), index(count - 1), {Visible});
}

} // namespace Zadeve
