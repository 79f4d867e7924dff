#pragma once

#include <QAbstractListModel>

class CAction;

// Actions in their order, for a tool bar or a menu. It doesn't own them.
class CMenu : public QAbstractListModel
{
    Q_OBJECT
public:
    enum Role { ModelData = Qt::UserRole };

    explicit CMenu(QObject* parent = nullptr) : QAbstractListModel(parent) {}

    void Append(CAction* action);

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

private:
    QList<CAction*> m_actions;
};
