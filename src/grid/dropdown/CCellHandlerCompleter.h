#pragma once

#include "grid/buttons/CCellProperty.h"

#include <QAbstractTableModel>
#include <QCompleter>

class CCellHandler;

// Presents the items of a cell's list as a table model. It works from a copy of the list's description.
class CCellHandleTableComplete : public QAbstractTableModel
{
public:
    using QAbstractTableModel::QAbstractTableModel;

    // With `sorts`, the rows are sorted once, now; later changes in the source don't reorder them.
    void SetList(const CCellList& list, bool sorts);

    int rowCount(const QModelIndex& parent) const override;
    int columnCount(const QModelIndex& parent) const override { return parent.isValid() ? 0 : m_list.columnCount; }
    QVariant data(const QModelIndex& index, int role) const override;
    QVariant headerData(int, Qt::Orientation, int) const override { return {}; }

private:
    CCellList m_list;
    std::optional<std::vector<int>> m_snapshot;
};

// Completes the text in a grid's editor from the list of the current cell. Qt would take the first item that begins
// with the text; this class takes the item that the drop-down finds.
class CCellHandlerCompleter : public QCompleter
{
public:
    explicit CCellHandlerCompleter(QObject* parent);

    // The completer keeps a pointer to the handler.
    void AttachModel(CCellHandler& handler);

    QStringList splitPath(const QString& typed) const override;
    QString pathFromIndex(const QModelIndex& index) const override;

private:
    // Returns the text of the item that completes what was typed, from the given column or else from the column that
    // matched. Without such an item it returns the typed text.
    QString FindText(const QString& typed, std::optional<int> column) const;

    CCellHandler* m_handler = nullptr;
    CCellHandleTableComplete* m_model;
};
