#include "widgets/trees/QmTreeWidgetBase.h"

#include <QHeaderView>
#include <QScopedValueRollback>

QTreeWidgetItem* QmTreeWidgetBase::Resolve(const CTreeIndex& index) const
{
    const int count = Tree()->topLevelItemCount();
    switch (index.kind) {
    case CTreeIndex::Root: return Tree()->invisibleRootItem();
    case CTreeIndex::First: return Tree()->topLevelItem(0);
    case CTreeIndex::Last: return count > 0 ? Tree()->topLevelItem(count - 1) : Tree()->invisibleRootItem();
    default: return index.item;
    }
}

void QmTreeWidgetBase::DeleteAllItems()
{
    const QScopedValueRollback<bool> clearing(m_isClearing, true);
    Tree()->clear();
}

bool QmTreeWidgetBase::DeleteItem(const CTreeIndex& index)
{
    const bool isItem = index.item;
    delete index.item;
    return isItem;
}

CTreeIndex QmTreeWidgetBase::GetChildItem(const CTreeIndex& index) const
{
    const QTreeWidgetItem* item = Resolve(index);
    return item ? CTreeIndex(item->child(0)) : CTreeIndex();
}

CTreeIndex QmTreeWidgetBase::GetNextSiblingItem(const CTreeIndex& index) const
{
    if (!index.item)
        return {};
    const QTreeWidgetItem* parent = index.item->parent() ? index.item->parent() : Tree()->invisibleRootItem();
    return parent->child(parent->indexOfChild(index.item) + 1);
}

CTreeIndex QmTreeWidgetBase::GetParentItem(const CTreeIndex& index) const
{
    if (!index.item)
        return {};
    return index.item->parent() ? CTreeIndex(index.item->parent()) : CTreeIndex(CTreeIndex::Root);
}

bool QmTreeWidgetBase::GetItemImage(const CTreeIndex& index, int& image, int& selectedImage) const
{
    if (!index.item)
        return false;
    image = index.item->data(0, CTreeIndex::ImageRole).toInt();
    selectedImage = index.item->data(0, CTreeIndex::SelectedImageRole).toInt();
    return true;
}

bool QmTreeWidgetBase::EnsureVisible(const CTreeIndex& index)
{
    const QTreeWidgetItem* item = Resolve(index);
    if (item)
        Tree()->scrollToItem(item);
    return item;
}

void QmTreeWidgetBase::SelectItem(const CTreeIndex& index)
{
    if (Tree()->selectionMode() == QAbstractItemView::SingleSelection)
        Tree()->setCurrentItem(index.item);
    else if (index.item)
        index.item->setSelected(true);
}

void QmTreeWidgetBase::SortChildren(const CTreeIndex& index)
{
    if (index.kind == CTreeIndex::Root)
        Tree()->sortItems(0, Qt::AscendingOrder);
    else if (index.item)
        index.item->sortChildren(0, Qt::AscendingOrder);
}

int QmTreeWidgetBase::GetHeaderHeight() const
{
    return Tree()->header()->height();
}

bool QmTreeWidgetBase::SetCurrentRow(int row)
{
    if (row >= 0)
        Tree()->setCurrentItem(Tree()->topLevelItem(row));
    return row >= 0;
}

bool QmTreeWidgetBase::SetRowText(int row, int column, const QString& text)
{
    QTreeWidgetItem* item = Tree()->topLevelItem(row);
    if (item)
        item->setText(column, text);
    return item;
}

CTreeIndex QmTreeListWidgetBase::InsertRow(int row, const QString& text)
{
    auto* item = new CTreeListItem(QStringList(text));
    Tree()->insertTopLevelItem(qBound(0, row, Tree()->topLevelItemCount()), item);
    return item;
}

CTreeIndex QmTreeListWidgetBase::InsertAfter(const CTreeIndex& after, const QString& text)
{
    if (!after.item)
        return InsertRow(0, text);
    QTreeWidgetItem* parent = Resolve(GetParentItem(after));
    auto* item = new CTreeListItem(QStringList(text));
    parent->insertChild(parent->indexOfChild(after.item) + 1, item);
    return item;
}

QTreeWidgetItem* QmTreeImageWidgetBase::NewItem(QTreeWidgetItem& parent, int position)
{
    auto* item = new QTreeWidgetItem;
    parent.insertChild(position, item);
    return item;
}

int QmTreeImageWidgetBase::FindPosition(const QTreeWidgetItem& parent, const CTreeIndex& after,
    const QString& text) const
{
    if (after.kind == CTreeIndex::Sorted) {
        int position = 0;
        while (
            position < parent.childCount() && QString::localeAwareCompare(parent.child(position)->text(0), text) <= 0)
            ++position;
        return position;
    }
    QTreeWidgetItem* item = after.kind == CTreeIndex::Last ? nullptr : Resolve(after);
    return item ? parent.indexOfChild(item) + 1 : parent.childCount();
}

CTreeIndex QmTreeImageWidgetBase::InsertItem(const QString& text, const CTreeIndex& parent, const CTreeIndex& after)
{
    QTreeWidgetItem* parentItem = Resolve(parent);
    if (!parentItem)
        parentItem = Tree()->invisibleRootItem();
    const int position = FindPosition(*parentItem, after, text);
    // Taking the focus away ends any edit in the tree.
    Tree()->clearFocus();
    QTreeWidgetItem* item = NewItem(*parentItem, position);
    item->setText(0, text);
    return item;
}

CTreeIndex QmTreeImageWidgetBase::InsertItem(const CTreeInsertRecord& record)
{
    const CTreeIndex index = InsertItem(record.text, record.parent, record.after);
    SetItemImage(index, record.image, record.selectedImage);
    if (record.state)
        ImageTree()->SetItemState(*index.item, *record.state);
    index.SetItemData(record.data);
    return index;
}

CTreeIndex QmTreeImageWidgetBase::InsertItemWithImages(const QString& text, int image, int selectedImage,
    const CTreeIndex& parent, const CTreeIndex& after)
{
    const CTreeIndex item = InsertItem(text, parent, after);
    SetItemImage(item, image, selectedImage);
    return item;
}

bool QmTreeImageWidgetBase::SetItemImage(const CTreeIndex& index, int image, int selectedImage)
{
    CIconList* icons = ImageTree()->GetImageList();
    if (!index.item || image < 0 || !icons)
        return false;
    index.item->setIcon(0, icons->GetIcon(image, selectedImage));
    index.item->setData(0, CTreeIndex::ImageRole, image);
    index.item->setData(0, CTreeIndex::SelectedImageRole, selectedImage);
    return true;
}
