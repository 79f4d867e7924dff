#pragma once

#include <QAbstractListModel>

#include <initializer_list>

namespace Zadeve {

// The base of the flat lists that screens show. A derived class says which roles its rows have and how many rows there
// are, and implements data.
class CListModel : public QAbstractListModel
{
    Q_OBJECT
public:
    // QML knows these roles as "display", "checkState" and "modelData".
    enum CommonRole { Display = Qt::DisplayRole, CheckState = Qt::CheckStateRole, ModelData = Qt::UserRole };

    int rowCount(const QModelIndex& parent = {}) const final { return parent.isValid() ? 0 : CountRows(); }
    QHash<int, QByteArray> roleNames() const final { return m_roleNames; }

protected:
    explicit CListModel(QObject* parent, std::initializer_list<CommonRole> roles = {Display, ModelData});

    // Call this only from a constructor, because a view asks for the roles just once.
    void AddRole(int role, const char* name) { m_roleNames.insert(role, name); }

    virtual int CountRows() const = 0;

private:
    QHash<int, QByteArray> m_roleNames;
};

} // namespace Zadeve
