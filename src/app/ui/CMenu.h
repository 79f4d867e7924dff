#pragma once

#include "model/base/CListModel.h"

class CAction;

// Actions in their order, for a tool bar or a menu. It doesn't own them.
class CMenu : public Zadeve::CListModel
{
    Q_OBJECT
public:
    explicit CMenu(QObject* parent = nullptr) : CListModel(parent, {ModelData}) {}

    void Append(CAction* action);

    QVariant data(const QModelIndex& index, int role) const override;

protected:
    int CountRows() const override;

private:
    QList<CAction*> m_actions;
};
