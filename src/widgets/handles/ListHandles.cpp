#include "widgets/handles/ListHandles.h"

#include <QHeaderView>

#include <algorithm>

namespace {

// The role under which an item keeps the number that SetData attaches to its row.
constexpr int DataRole = Qt::UserRole;

std::vector<int> GetSelectedRowsOf(const QAbstractItemView& view)
{
    std::vector<int> rows;
    for (const QModelIndex& index : view.selectionModel()->selectedIndexes()) {
        if (std::find(rows.begin(), rows.end(), index.row()) == rows.end())
            rows.push_back(index.row());
    }
    return rows;
}

Qt::Alignment ToAlignment(ColumnFormat format)
{
    switch (format) {
    case ColumnFormat::Left: return Qt::AlignLeft;
    case ColumnFormat::Right: return Qt::AlignRight;
    default: return Qt::AlignCenter;
    }
}

} // namespace

int QmListBoxBase::InsertText(int row, const QString& text)
{
    List()->insertItem(row < 0 ? GetCount() : row, text);
    return row < 0 ? GetCount() - 1 : std::min(row, GetCount() - 1);
}

bool QmListBoxBase::RemoveRow(int row)
{
    const std::unique_ptr<QListWidgetItem> item(List()->takeItem(row));
    return item != nullptr;
}

int QmListBoxBase::FindText(int start, const QString& text) const
{
    for (int row = std::max(start, 0); row < GetCount(); ++row) {
        if (List()->item(row)->text().contains(text, Qt::CaseInsensitive))
            return row;
    }
    return -1;
}

bool QmListBoxBase::SetCurrentRow(int row)
{
    List()->setCurrentRow(row);
    return GetCurrentRow() == row;
}

QCString QmListBoxBase::GetText(int row) const
{
    const QListWidgetItem* item = List()->item(row);
    return item ? QCString(item->text()) : QCString();
}

bool QmListBoxBase::SetText(int row, const QString& text)
{
    QListWidgetItem* item = List()->item(row);
    if (item)
        item->setText(text);
    return item;
}

quint32 QmListBoxBase::GetData(int row) const
{
    const QListWidgetItem* item = List()->item(row);
    return item ? item->data(DataRole).toUInt() : 0;
}

bool QmListBoxBase::SetData(int row, quint32 data)
{
    QListWidgetItem* item = List()->item(row);
    if (item)
        item->setData(DataRole, data);
    return item;
}

QRect QmListBoxBase::GetRowRect(int row) const
{
    const QListWidgetItem* item = List()->item(row);
    return item ? List()->visualItemRect(item) : QRect();
}

int QmListBoxBase::GetRowHeight(int row) const
{
    return List()->item(row) ? GetRowRect(row).height() : -1;
}

bool QmListBoxBase::IsSelected(int row) const
{
    const QListWidgetItem* item = List()->item(row);
    return item && item->isSelected();
}

bool QmListBoxBase::SelectRow(int row, bool selected)
{
    QListWidgetItem* item = List()->item(row);
    if (item)
        item->setSelected(selected);
    return item;
}

std::vector<int> QmListBoxBase::GetSelectedRows() const
{
    return GetSelectedRowsOf(*List());
}

void QmListBoxBase::SetContentWidth(int width)
{
    if (QListWidgetItem* item = List()->item(0))
        item->setSizeHint({width, item->sizeHint().height()});
}

int CColumnsListBoxBase::InsertText(int row, const QString& text)
{
    const int place = row < 0 || row > GetCount() ? GetCount() : row;
    List()->insertTopLevelItem(place, new QTreeWidgetItem({text}));
    return place;
}

bool CColumnsListBoxBase::RemoveRow(int row)
{
    const std::unique_ptr<QTreeWidgetItem> item(List()->takeTopLevelItem(row));
    return item != nullptr;
}

bool CColumnsListBoxBase::SetCurrentRow(int row)
{
    List()->setCurrentItem(List()->topLevelItem(row));
    return GetCurrentRow() == row;
}

QCString CColumnsListBoxBase::GetText(int row) const
{
    const QTreeWidgetItem* item = List()->topLevelItem(row);
    return item ? QCString(item->text(0)) : QCString();
}

bool CColumnsListBoxBase::SetText(int row, int column, const QString& text)
{
    QTreeWidgetItem* item = List()->topLevelItem(row);
    if (item)
        item->setText(column, text);
    return item;
}

quint32 CColumnsListBoxBase::GetData(int row) const
{
    const QTreeWidgetItem* item = List()->topLevelItem(row);
    return item ? item->data(0, DataRole).toUInt() : 0;
}

bool CColumnsListBoxBase::SetData(int row, quint32 data)
{
    QTreeWidgetItem* item = List()->topLevelItem(row);
    if (item)
        item->setData(0, DataRole, data);
    return item;
}

int CColumnsListBoxBase::GetRowHeight(int row) const
{
    const QTreeWidgetItem* item = List()->topLevelItem(row);
    return item ? List()->visualItemRect(item).height() : -1;
}

std::vector<int> CColumnsListBoxBase::GetSelectedRows() const
{
    return GetSelectedRowsOf(*List());
}

int CColumnsListBoxBase::InsertColumn(int column, const QString& heading, ColumnFormat format, int width)
{
    if (List()->columnCount() <= column)
        List()->setColumnCount(column + 1);
    QTreeWidgetItem* header = List()->headerItem();
    header->setText(column, heading);
    if (format != ColumnFormat::Unchanged)
        header->setTextAlignment(column, ToAlignment(format));
    SetColumnWidth(column, width);
    return column;
}

int CTableViewBase::InsertText(int row, const QString& text)
{
    Table()->insertRow(row);
    SetText(row, 0, text);
    return row;
}

QCString CTableViewBase::GetText(int row) const
{
    const QTableWidgetItem* item = Table()->item(row, 0);
    return item ? QCString(item->text()) : QCString();
}

bool CTableViewBase::SetText(int row, int column, const QString& text)
{
    if (row < 0 || row >= Table()->rowCount() || column < 0 || column >= Table()->columnCount())
        return false;
    Table()->setItem(row, column, new QTableWidgetItem(text));
    return true;
}

quint32 CTableViewBase::GetData(int row) const
{
    const QTableWidgetItem* item = Table()->item(row, 0);
    return item ? item->data(DataRole).toUInt() : 0;
}

bool CTableViewBase::SetData(int row, quint32 data)
{
    QTableWidgetItem* item = Table()->item(row, 0);
    if (item)
        item->setData(DataRole, data);
    return item;
}

QCString CTableViewBase::GetToolTip(int row, int column) const
{
    const QTableWidgetItem* item = Table()->item(row, column);
    return item ? QCString(item->toolTip()) : QCString();
}

bool CTableViewBase::SetToolTip(int row, int column, const QString& text)
{
    QTableWidgetItem* item = Table()->item(row, column);
    if (item)
        item->setToolTip(text);
    return item;
}

std::vector<int> CTableViewBase::GetSelectedRows() const
{
    return GetSelectedRowsOf(*Table());
}

int CTableViewBase::InsertColumn(int column, const QString& heading, ColumnFormat format, int width)
{
    Table()->insertColumn(column);
    auto* header = new QTableWidgetItem(heading);
    if (format != ColumnFormat::Unchanged)
        header->setTextAlignment(ToAlignment(format));
    Table()->setHorizontalHeaderItem(column, header);
    SetColumnWidth(column, width);
    return column;
}
