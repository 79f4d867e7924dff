#include "app/settings/CLanguageModel.h"

#include "app/settings/CLanguageSelection.h"

CLanguageModel::CLanguageModel(CLanguageSelection* selection)
    : CListModel(selection, {Display, CheckState}), m_selection(*selection)
{
    connect(selection, &CLanguageSelection::LanguageChanged, this,
        [this] { Q_EMIT dataChanged(index(0), index(rowCount() - 1), {CheckState}); });
}

int CLanguageModel::CountRows() const
{
    return m_selection.GetEntries().size();
}

QVariant CLanguageModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    if (role == Display)
        return m_selection.GetEntries().at(index.row()).name;
    if (role == CheckState)
        return m_selection.IsCurrent(index.row());
    return {};
}

bool CLanguageModel::setData(const QModelIndex& index, const QVariant& value, int role)
{
    if (role != CheckState || !index.isValid())
        return CListModel::setData(index, value, role);
    if (value.toBool())
        m_selection.Select(index.row());
    return true;
}

Qt::ItemFlags CLanguageModel::flags(const QModelIndex&) const
{
    return Qt::ItemIsSelectable | Qt::ItemIsUserCheckable | Qt::ItemIsEnabled;
}
