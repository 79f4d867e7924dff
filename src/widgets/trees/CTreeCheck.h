#pragma once

#include "widgets/trees/QmTreeWidgetBase.h"

#include <functional>

// A tree whose items can be checked. Checking an item checks everything below it, and a parent shows whether all, some
// or none of its children are checked. The state is shown by a check box or, after UseImages, by the image whose number
// is the CheckState.
class CTreeCheck : public CZnTreeImageCtrl
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CTreeCheck, CZnTreeImageCtrl)

    enum CheckState { Unchecked, PartiallyChecked, Checked, NoState };
    Q_ENUM(CheckState)
    // A visitor returns false to stop the walk.
    using Visitor = std::function<bool(const CTreeIndex&)>;

    explicit CTreeCheck(QWidget* parent = nullptr);
    // Makes this object manage the check states of the given tree, which it doesn't own.
    void AttachTree(QTreeWidgetWithImageList* tree);

    // Makes images show the states instead of check boxes.
    void UseImages() { m_usesImages = true; }
    void UseOwnIcons();
    CIconList& GetOwnIcons() { return m_icons; }

    CheckState GetItemCheckState(const CTreeIndex& index) const;
    void SetItemCheckState(const CTreeIndex& index, CheckState state);
    void SetAllItemsCheckState(CheckState state);
    void ToggleCurrentItem() { OnItemCheckChanged(GetSelectedItem()); }

    // Visits the items without children, in the whole tree or below start. Returns false when the visitor stopped the
    // walk or the tree is empty.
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

    // While a QuietScope exists, changes to items are not taken for the user's and don't emit ItemStateChanged.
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
    // Emitted when the user has changed an item, after its children and parents have been updated.
    void ItemStateChanged(CTreeIndex treeIndex, CTreeCheck::CheckState state);
    // Emitted for each item whose state is set to a new value, by the program or to follow a parent or child.
    void ItemStateChangedInherited(CTreeIndex treeIndex, CTreeCheck::CheckState state);

public Q_SLOTS:
    void onItemClicked(QTreeWidgetItem* item, int column);
    // Qt also calls this for changes that the program makes outside a QuietScope.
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

// A handle on a CTreeCheck. Its "Quiet" functions change the tree inside a QuietScope.
class CTreeCheckPtr : public QmTreeImageWidgetBase
{
public:
    ZN_OBJECT_CLASS(CTreeCheckPtr, QmTreeImageWidgetBase)

    explicit CTreeCheckPtr(CTreeCheck* tree = nullptr) : QmTreeImageWidgetBase(tree) {}

    CTreeCheck* GetTree() const { return static_cast<CTreeCheck*>(GetWidget()); }

    // Also makes the list's images show the states instead of check boxes.
    CIconList* SetImageList(CIconList* icons, int type = 0);
    CTreeIndex InsertItemQuiet(const QString& text, int image, int selectedImage, const CTreeIndex& parent,
        const CTreeIndex& after);
    CTreeIndex InsertItemQuiet(const CTreeInsertRecord& record);
    bool SetItemDataQuiet(const CTreeIndex& index, quint32 data);
    bool SetItemPointerQuiet(const CTreeIndex& index, const void* pointer);

    CTreeCheck::CheckState GetItemCheckState(const CTreeIndex& index) const
    {
        return GetTree()->GetItemCheckState(index);
    }
    void SetItemCheckState(const CTreeIndex& index, CTreeCheck::CheckState state)
    {
        GetTree()->SetItemCheckState(index, state);
    }
    void SetAllItemsCheckState(CTreeCheck::CheckState state) { GetTree()->SetAllItemsCheckState(state); }
    // Visits only the items without children, as CTreeCheck::ForEachLeaf does.
    bool ForEachItem(const CTreeCheck::Visitor& visitor, const CTreeIndex& start = {}) const
    {
        return GetTree()->ForEachLeaf(visitor, start);
    }
};
