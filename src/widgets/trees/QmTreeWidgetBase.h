#pragma once

#include "base/strings/QCString.h"
#include "widgets/handles/QmWidgetBase.h"
#include "widgets/trees/CTreeIndex.h"
#include "widgets/trees/QTreeWidgetWithImageList.h"

#include <optional>

// A handle on a tree. Its items have one column.
class QmTreeWidgetBase : public QmWidgetBase
{
public:
    ZN_OBJECT_CLASS(QmTreeWidgetBase, QmWidgetBase)

    explicit QmTreeWidgetBase(QTreeWidget* tree = nullptr) : QmWidgetBase(tree) {}

    // Returns the item that the index stands for, or null.
    QTreeWidgetItem* Resolve(const CTreeIndex& index) const;

    void DeleteAllItems();
    // True while DeleteAllItems runs.
    bool IsClearing() const { return m_isClearing; }
    bool DeleteItem(const CTreeIndex& index);

    CTreeIndex GetRootItem() const { return Tree()->topLevelItem(0); }
    CTreeIndex GetChildItem(const CTreeIndex& index) const;
    CTreeIndex GetNextSiblingItem(const CTreeIndex& index) const;
    // The parent of a top-level item is Root, and the parent of Root is None.
    CTreeIndex GetParentItem(const CTreeIndex& index) const;

    QCString GetItemText(const CTreeIndex& index) const
    {
        return index.item ? QCString(index.item->text(0)) : QCString();
    }
    void SetItemText(const CTreeIndex& index, const QString& text) { index.item->setText(0, text); }
    bool GetItemImage(const CTreeIndex& index, int& image, int& selectedImage) const;

    bool EnsureVisible(const CTreeIndex& index);
    CTreeIndex GetSelectedItem() const { return Tree()->currentItem(); }
    // Adds to the selection where several items can be selected.
    void SelectItem(const CTreeIndex& index);
    bool IsSelected(const CTreeIndex& index) const { return index.item && index.item->isSelected(); }
    CTreeIndex GetItemAt(const QPoint& point) const { return Tree()->itemAt(point); }
    void SortChildren(const CTreeIndex& index);
    int GetHeaderHeight() const;

    // A row is a top-level item, counted from 0.
    bool IsRowSelected(int row) const { return IsSelected(Tree()->topLevelItem(row)); }
    // Returns false for a negative row. A row past the last one leaves the tree without a current item.
    bool SetCurrentRow(int row);
    // Returns false when there is no such row.
    bool SetRowText(int row, int column, const QString& text);

protected:
    QTreeWidget* Tree() const { return static_cast<QTreeWidget*>(GetWidget()); }

private:
    bool m_isClearing = false;
};

class CZnTreeCtrl : public QmTreeWidgetBase
{
public:
    ZN_OBJECT_CLASS(CZnTreeCtrl, QmTreeWidgetBase)
    using QmTreeWidgetBase::QmTreeWidgetBase;
};

class QmTreeWidgetPtr : public QmTreeWidgetBase
{
public:
    ZN_OBJECT_CLASS(QmTreeWidgetPtr, QmTreeWidgetBase)
    using QmTreeWidgetBase::QmTreeWidgetBase;
};

// The items that QmTreeListWidgetBase makes.
class CTreeListItem : public QTreeWidgetItem
{
public:
    using QTreeWidgetItem::QTreeWidgetItem;
};

// A handle on a tree that is filled like a list.
class QmTreeListWidgetBase : public QmTreeWidgetBase
{
public:
    ZN_OBJECT_CLASS(QmTreeListWidgetBase, QmTreeWidgetBase)
    using QmTreeWidgetBase::QmTreeWidgetBase;

    // The new top-level item gets that row, or the nearest one that is possible.
    CTreeIndex InsertRow(int row, const QString& text);
    // The new item becomes the next sibling of the given one, or the first row when none is given.
    CTreeIndex InsertAfter(const CTreeIndex& after, const QString& text);
};

class QmTreeListCtrlPtr : public QmTreeListWidgetBase
{
public:
    ZN_OBJECT_CLASS(QmTreeListCtrlPtr, QmTreeListWidgetBase)
    using QmTreeListWidgetBase::QmTreeListWidgetBase;
};

// All that a new item of a tree can be given at once.
struct CTreeInsertRecord
{
    QString text;
    CTreeIndex parent = CTreeIndex::Root;
    CTreeIndex after = CTreeIndex::Last;
    // A negative image means no icon.
    int image = -1;
    int selectedImage = -1;
    // A state is stored in place of the image's number, and the tree's state provider gives it its look.
    std::optional<quint32> state;
    quint32 data = 0;
};

// A handle on a tree whose items have icons.
class QmTreeImageWidgetBase : public QmTreeWidgetBase
{
public:
    // The run-time class information names QmWidgetBase as the base, so this class doesn't count as a QmTreeWidgetBase.
    ZN_OBJECT_CLASS(QmTreeImageWidgetBase, QmWidgetBase)

    explicit QmTreeImageWidgetBase(QTreeWidgetWithImageList* tree = nullptr) : QmTreeWidgetBase(tree) {}

    // Inserts a child of `parent` behind the item `after`, which may also be Last or Sorted. When `after` is an item
    // that is not a child of the parent, the new item comes first.
    CTreeIndex InsertItem(const QString& text, const CTreeIndex& parent, const CTreeIndex& after);
    CTreeIndex InsertItem(const CTreeInsertRecord& record);
    CTreeIndex InsertItemWithImages(const QString& text, int image, int selectedImage, const CTreeIndex& parent,
        const CTreeIndex& after);

    // Returns false when there is no item or no icon list, or when the image is negative.
    bool SetItemImage(const CTreeIndex& index, int image, int selectedImage);
    CIconList* SetImageList(CIconList* icons, int type) { return ImageTree()->SetImageList(icons, type); }

protected:
    virtual QTreeWidgetItem* NewItem(QTreeWidgetItem& parent, int position);

private:
    QTreeWidgetWithImageList* ImageTree() const { return static_cast<QTreeWidgetWithImageList*>(GetWidget()); }
    int FindPosition(const QTreeWidgetItem& parent, const CTreeIndex& after, const QString& text) const;
};

class QmTreeImageWidgetPtr : public QmTreeImageWidgetBase
{
public:
    ZN_OBJECT_CLASS(QmTreeImageWidgetPtr, QmTreeWidgetBase)
    using QmTreeImageWidgetBase::QmTreeImageWidgetBase;
};

// A tree that is its own handle.
class CZnTreeImageCtrl : public QTreeWidgetWithImageList, public QmTreeImageWidgetBase
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CZnTreeImageCtrl, QmTreeImageWidgetBase)

    explicit CZnTreeImageCtrl(QWidget* parent = nullptr) : QTreeWidgetWithImageList(parent), QmTreeImageWidgetBase(this)
    {
    }

    using QmTreeImageWidgetBase::SetImageList;
};
