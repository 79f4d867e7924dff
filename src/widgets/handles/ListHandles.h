#pragma once

#include "base/strings/QCString.h"
#include "widgets/handles/QmWidgetBase.h"

#include <QListWidget>
#include <QTableWidget>
#include <QTreeWidget>

#include <optional>

// Handles on the list widgets of a form. Rows count from 0, and -1 means no row. Each row can carry a number, its data.
// A row that doesn't exist reads as 0 or an empty text, and writing to it returns false.

enum class ColumnFormat { Left = 0, Right = 1, Center = 2, Unchanged = 3 };

class QmListBoxBase : public QmWidgetBase
{
public:
    ZN_OBJECT_CLASS(QmListBoxBase, QmWidgetBase)

    explicit QmListBoxBase(QListWidget* list = nullptr) : QmWidgetBase(list) {}

    int GetCount() const { return List() ? List()->count() : 0; }
    int AddText(const QString& text) { return InsertText(-1, text); }
    // A negative row, or one behind the end, appends. Returns the new row.
    int InsertText(int row, const QString& text);
    bool RemoveRow(int row);
    void RemoveAll() { List()->clear(); }

    // Returns the first row from `start` on that contains the text, ignoring case, or -1.
    int FindText(int start, const QString& text) const;
    int GetCurrentRow() const { return List()->currentRow(); }
    bool SetCurrentRow(int row);

    QCString GetText(int row) const;
    bool SetText(int row, const QString& text);
    quint32 GetData(int row) const;
    bool SetData(int row, quint32 data);

    QRect GetRowRect(int row) const;
    // Returns -1 when the row doesn't exist.
    int GetRowHeight(int row) const;
    // Returns -1 when no row lies at the point.
    int GetRowAt(const QPoint& point) const { return List()->row(List()->itemAt(point)); }

    bool IsSelected(int row) const;
    bool SelectRow(int row, bool selected);
    std::vector<int> GetSelectedRows() const;
    // Sets the width that the first row asks for.
    void SetContentWidth(int width);

private:
    QListWidget* List() const { return static_cast<QListWidget*>(GetWidget()); }
};

class QmListBox : public QmListBoxBase
{
public:
    ZN_OBJECT_CLASS(QmListBox, QmListBoxBase)
    using QmListBoxBase::QmListBoxBase;
};

using QmListBoxPtr = QmListBoxBase;

// A handle on a tree widget that serves as a list with columns.
class CColumnsListBoxBase : public QmWidgetBase
{
public:
    ZN_OBJECT_CLASS(CColumnsListBoxBase, QmWidgetBase)

    explicit CColumnsListBoxBase(QTreeWidget* list = nullptr) : QmWidgetBase(list) {}

    int GetCount() const { return List() ? List()->topLevelItemCount() : 0; }
    int AddText(const QString& text) { return InsertText(GetCount(), text); }
    int InsertText(int row, const QString& text);
    bool RemoveRow(int row);
    void RemoveAll() { List()->clear(); }

    int GetCurrentRow() const { return List()->indexOfTopLevelItem(List()->currentItem()); }
    bool SetCurrentRow(int row);

    QCString GetText(int row) const;
    bool SetText(int row, int column, const QString& text);
    quint32 GetData(int row) const;
    bool SetData(int row, quint32 data);

    int GetRowHeight(int row) const;
    int GetRowAt(const QPoint& point) const { return List()->indexOfTopLevelItem(List()->itemAt(point)); }
    std::vector<int> GetSelectedRows() const;

    int InsertColumn(int column, const QString& heading, ColumnFormat format, int width);
    void SetColumnWidth(int column, int width) { List()->setColumnWidth(column, width); }

private:
    QTreeWidget* List() const { return static_cast<QTreeWidget*>(GetWidget()); }
};

class CColumnsListBox : public CColumnsListBoxBase
{
public:
    ZN_OBJECT_CLASS(CColumnsListBox, CColumnsListBoxBase)
    using CColumnsListBoxBase::CColumnsListBoxBase;
};

class CColumnsListBoxPtr : public CColumnsListBoxBase
{
public:
    ZN_OBJECT_CLASS(CColumnsListBoxPtr, CColumnsListBoxBase)
    using CColumnsListBoxBase::CColumnsListBoxBase;
};

// A handle on a table widget. A row's text and data are those of its item in column 0.
class CTableViewBase : public QmWidgetBase
{
public:
    ZN_OBJECT_CLASS(CTableViewBase, QmWidgetBase)

    explicit CTableViewBase(QTableWidget* table = nullptr) : QmWidgetBase(table) {}

    int GetCount() const { return Table()->rowCount(); }
    int InsertText(int row, const QString& text);
    void RemoveRow(int row) { Table()->removeRow(row); }

    QCString GetText(int row) const;
    bool SetText(int row, int column, const QString& text);
    quint32 GetData(int row) const;
    bool SetData(int row, quint32 data);
    QCString GetToolTip(int row, int column) const;
    bool SetToolTip(int row, int column, const QString& text);
    std::vector<int> GetSelectedRows() const;

    int InsertColumn(int column, const QString& heading, ColumnFormat format, int width);
    void RemoveColumns() { Table()->setColumnCount(0); }
    void SetColumnWidth(int column, int width) { Table()->setColumnWidth(column, width); }

private:
    QTableWidget* Table() const { return static_cast<QTableWidget*>(GetWidget()); }
};

class CTableView : public CTableViewBase
{
public:
    ZN_OBJECT_CLASS(CTableView, CTableViewBase)
    using CTableViewBase::CTableViewBase;
};
