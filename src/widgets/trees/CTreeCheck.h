#pragma once

#include "widgets/trees/QmTreeWidgetBase.h"

#include <functional>

// A tree in which items are selected: what lies below an item follows it, and what lies
// above shows whether all, some or none are. The state is the item's check box, or, once the
// tree has icons for it, the image with the state's number.
class CTreeCheck : public CZnTreeImageCtrl
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CTreeCheck, CZnTreeImageCtrl)

    enum CheckState { Unchecked, PartiallyChecked, Checked, NoState };
    Q_ENUM(CheckState)
    // Returns whether to go on.
    using Visitor = std::function<bool(const CTreeIndex&)>;

    explicit CTreeCheck(QWidget* parent = nullptr);
    // From now on it keeps the states of the items of that tree, which it doesn't own.
    void AttachTree(QTreeWidgetWithImageList* tree);

    // From now on images show the states.
    void UseImages() { m_usesImages = true; }
    void UseOwnIcons();
    CIconList& GetOwnIcons() { return m_icons; }

    CheckState GetItemCheckState(const CTreeIndex& index) const;
    void SetItemCheckState(const CTreeIndex& index, CheckState state);
    void SetAllItemsCheckState(CheckState state);
    void ToggleCurrentItem() { OnItemCheckChanged(GetSelectedItem()); }

    // The items without children, of the whole tree or below start. False when the visitor
    // stopped, or there is none.
    bool ForEachLeaf(const Visitor& visitor, const CTreeIndex& start = {}) const;
    // The same walk with a member function of this tree's class as the visitor, which also gets the argument.
    template<class Derived>
    bool ForEachItemMember(bool (Derived::*member)(const CTreeIndex&, int), int argument, const CTreeIndex& start = {})
    {
        auto& tree = dynamic_cast<Derived&>(*this);
        return ForEachLeaf([&](const CTreeIndex& leaf) { return (tree.*member)(leaf, argument); }, start);
    }
    // Visits every item before its children: of the whole tree, or start and all below it. False when the visitor
    // stopped.
    bool ForEachItemPreOrder(const Visitor& visitor, const CTreeIndex& start = {}) const;

    // Items that are changed while one lives don't count as the user's work.
    class QuietScope
    {
    public:
        explicit QuietScope(CTreeCheck& tree) : m_tree(tree) { ++m_tree.m_quiet; }
        ~QuietScope() { --m_tree.m_quiet; }
        Q_DISABLE_COPY(QuietScope)

    private:
        CTreeCheck& m_tree;
    };

Q_SIGNALS:
    // The user changed an item; after the items below and above it.
    void ItemStateChanged(CTreeIndex treeIndex, CTreeCheck::CheckState state);
    // For each item whose state changed.
    void ItemStateChangedInherited(CTreeIndex treeIndex, CTreeCheck::CheckState state);

public Q_SLOTS:
    void onItemClicked(QTreeWidgetItem* item, int column);
    // Also for what the program changes outside a QuietScope.
    void onItemChanged(QTreeWidgetItem* item, int column);

protected:
    virtual CheckState OnItemCheckChanged(const CTreeIndex& index);

private:
    void SetOneItem(const CTreeIndex& index, CheckState state);
    CheckState GetStateOfChildren(const CTreeIndex& index) const;

    CIconList m_icons;
    int m_quiet = 0;
    bool m_usesImages = false;
};

// A handle on the tree of a form. What it inserts and sets isn't the user's work.
class CTreeCheckPtr : public QmTreeImageWidgetBase
{
public:
    ZN_OBJECT_CLASS(CTreeCheckPtr, QmTreeImageWidgetBase)

    explicit CTreeCheckPtr(CTreeCheck* tree = nullptr) : QmTreeImageWidgetBase(tree) {}

    CTreeCheck* GetTree() const { return static_cast<CTreeCheck*>(GetWidget()); }

    // The images of the list show the states.
    CIconList* SetImageList(CIconList* icons, int type = 0);
    CTreeIndex InsertItemQuiet(const QString& text, int image, int selectedImage, const CTreeIndex& parent, const CTreeIndex& after);
    CTreeIndex InsertItemQuiet(const CTreeInsertRecord& record);
    bool SetItemDataQuiet(const CTreeIndex& index, quint32 data);
    bool SetItemPointerQuiet(const CTreeIndex& index, const void* pointer);

    CTreeCheck::CheckState GetItemCheckState(const CTreeIndex& index) const { return GetTree()->GetItemCheckState(index); }
    void SetItemCheckState(const CTreeIndex& index, CTreeCheck::CheckState state) { GetTree()->SetItemCheckState(index, state); }
    void SetAllItemsCheckState(CTreeCheck::CheckState state) { GetTree()->SetAllItemsCheckState(state); }
    // The items without children.
    bool ForEachItem(const CTreeCheck::Visitor& visitor, const CTreeIndex& start = {}) const { return GetTree()->ForEachLeaf(visitor, start); }
};
