#pragma once

#include "grid/buttons/CCellProperty.h"

#include <QAbstractTableModel>
#include <QCompleter>

class CCellHandler;

// The items of a cell's list as a table, from a copy of the list's description.
class CCellHandleTableComplete : public QAbstractTableModel
{
public:
    using QAbstractTableModel::QAbstractTableModel;

    // Sorted, it keeps the order of the rows as it is now.
    void SetList(const CCellList& list, bool sorts);

    int rowCount(const QModelIndex& parent) const override;
    int columnCount(const QModelIndex& parent) const override { return parent.isValid() ? 0 : m_list.columnCount; }
    QVariant data(const QModelIndex& index, int role) const override;
    QVariant headerData(int, Qt::Orientation, int) const override { return {}; }

private:
    CCellList m_list;
    std::optional<std::vector<int>> m_snapshot;
};

// Completes the text of a grid's editor in its line, from the list of the current cell. Qt would
// take the first item that begins with the text; this takes the one that the drop-down finds.
class CCellHandlerCompleter : public QCompleter
{
public:
    explicit CCellHandlerCompleter(QObject* parent);

    // Borrows the handler.
    void AttachModel(CCellHandler& handler);

    QStringList splitPath(const QString& typed) const override;
    QString pathFromIndex(const QModelIndex& index) const override;

private:
    // The text of the item that completes what was typed: in the given column, or else in the one that matched.
    // Without such an item it is the typed text.
    QString FindText(const QString& typed, std::optional<int> column) const;

    CCellHandler* m_handler = nullptr;
    CCellHandleTableComplete* m_model;
};
