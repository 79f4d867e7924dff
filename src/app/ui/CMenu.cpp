#include "app/ui/CMenu.h"

#include "app/ui/CAction.h"

void CMenu::Append(CAction* action)
{
    beginInsertRows({}, m_actions.size(), m_actions.size());
    m_actions.append(action);
    endInsertRows();
}

int CMenu::CountRows() const
{
    return m_actions.size();
}

QVariant CMenu::data(const QModelIndex& index, int role) const
{
    return role == ModelData ? QVariant::fromValue(m_actions.value(index.row())) : QVariant();
}
