#pragma once

#include <QMetaType>
#include <QTreeWidgetItem>

// Names an item of a tree, or a place in it. Every item has a number (data) and an image
// index; without an item both are 0, and setting them gives false.
struct CTreeIndex
{
    enum Kind { None, Item, Root, First, Last, Sorted };
    enum Role { DataRole = Qt::UserRole, ImageRole, SelectedImageRole };

    CTreeIndex() = default;
    CTreeIndex(Kind place) : kind(place) {}
    // A null item gives the kind None.
    CTreeIndex(QTreeWidgetItem* treeItem) : kind(treeItem ? Item : None), item(treeItem) {}

    explicit operator bool() const { return kind != None; }
    friend bool operator==(const CTreeIndex& a, const CTreeIndex& b) { return a.kind == b.kind && a.item == b.item; }
    friend bool operator!=(const CTreeIndex& a, const CTreeIndex& b) { return !(a == b); }

    int GetItemData() const { return static_cast<int>(GetRole(DataRole).toULongLong()); }
    bool SetItemData(quint32 data) const;
    // The data may be an address in place of a number. The item doesn't own what it points to, and the pointer
    // must be read as the type that was stored.
    template<class T> T* GetItemPointer() const { return reinterpret_cast<T*>(GetRole(DataRole).value<quintptr>()); }
    bool SetItemPointer(const void* pointer) const;
    int GetItemValue() const { return GetRole(ImageRole).toInt(); }
    Qt::CheckState GetCheckState() const { return item ? item->checkState(0) : Qt::Unchecked; }
    void SetIcon(const QIcon& icon) const { item->setIcon(0, icon); }

    Kind kind = None;
    QTreeWidgetItem* item = nullptr;

private:
    QVariant GetRole(Role role) const { return item ? item->data(0, role) : QVariant(); }
};
Q_DECLARE_METATYPE(CTreeIndex)
