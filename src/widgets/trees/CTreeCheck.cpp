#include "widgets/trees/CTreeCheck.h"

CTreeCheck::CTreeCheck(QWidget* parent) : CZnTreeImageCtrl(parent)
{
    qRegisterMetaType<CTreeIndex>();
    qRegisterMetaType<CheckState>();
    AttachTree(this);
}

void CTreeCheck::AttachTree(QTreeWidgetWithImageList* tree)
{
    AttachWidget(tree);
    connect(tree, &QTreeWidget::itemClicked, this, &CTreeCheck::onItemClicked, Qt::UniqueConnection);
    connect(tree, &QTreeWidget::itemChanged, this, &CTreeCheck::onItemChanged, Qt::UniqueConnection);
}

void CTreeCheck::UseOwnIcons()
{
    UseImages();
    SetImageList(&m_icons, 0);
}

CTreeCheck::CheckState CTreeCheck::GetItemCheckState(const CTreeIndex& index) const
{
    if (m_usesImages)
        return static_cast<CheckState>(index.GetItemValue());
    return index.item ? static_cast<CheckState>(index.GetCheckState()) : NoState;
}

void CTreeCheck::SetOneItem(const CTreeIndex& index, CheckState state)
{
    if (index.kind != CTreeIndex::Item || GetItemCheckState(index) == state)
        return;
    if (m_usesImages)
        SetItemImage(index, state, state);
    else
        index.item->setCheckState(0, static_cast<Qt::CheckState>(state));
    Q_EMIT ItemStateChangedInherited(index, state);
}

CTreeCheck::CheckState CTreeCheck::GetStateOfChildren(const CTreeIndex& index) const
{
    CTreeIndex child = GetChildItem(index);
    const CheckState state = GetItemCheckState(child);
    while ((child = GetNextSiblingItem(child))) {
        if (GetItemCheckState(child) != state)
            return PartiallyChecked;
    }
    return state;
}

void CTreeCheck::SetItemCheckState(const CTreeIndex& index, CheckState state)
{
    const QuietScope quiet(*this);
    const auto setState = [&](const CTreeIndex& item) {
        SetOneItem(item, state);
        return true;
    };
    if (index)
        ForEachItemPreOrder(setState, index);
    for (CTreeIndex parent = GetParentItem(index); parent.item; parent = GetParentItem(parent))
        SetOneItem(parent, GetStateOfChildren(parent));
}

void CTreeCheck::SetAllItemsCheckState(CheckState state)
{
    ForEachLeaf([&](const CTreeIndex& leaf) {
        SetItemCheckState(leaf, state);
        return true;
    });
}

CTreeCheck::CheckState CTreeCheck::OnItemCheckChanged(const CTreeIndex& index)
{
    CheckState state = GetItemCheckState(index);
    // Qt has already toggled a check box, but an image has to be toggled here.
    if (m_usesImages)
        state = state == Checked ? Unchecked : Checked;
    SetItemCheckState(index, state);
    Q_EMIT ItemStateChanged(index, state);
    return state;
}

void CTreeCheck::onItemClicked(QTreeWidgetItem* item, int)
{
    if (m_usesImages)
        OnItemCheckChanged(item);
}

void CTreeCheck::onItemChanged(QTreeWidgetItem* item, int)
{
    if (m_quiet == 0)
        OnItemCheckChanged(item);
}

bool CTreeCheck::ForEachLeaf(const Visitor& visitor, const CTreeIndex& start) const
{
    const CTreeIndex top = start ? start : CTreeIndex(CTreeIndex::Root);
    CTreeIndex child = GetChildItem(top);
    if (!child)
        return top.item && visitor(top);
    for (; child; child = GetNextSiblingItem(child)) {
        if (!ForEachLeaf(visitor, child))
            return false;
    }
    return true;
}

bool CTreeCheck::ForEachItemPreOrder(const Visitor& visitor, const CTreeIndex& start) const
{
    if (start.item && !visitor(start))
        return false;
    for (CTreeIndex child = GetChildItem(start ? start : CTreeIndex::Root); child; child = GetNextSiblingItem(child)) {
        if (!ForEachItemPreOrder(visitor, child))
            return false;
    }
    return true;
}

CIconList* CTreeCheckPtr::SetImageList(CIconList* icons, int type)
{
    GetTree()->UseImages();
    return GetTree()->SetImageList(icons, type);
}

CTreeIndex CTreeCheckPtr::InsertItemQuiet(const QString& text, int image, int selectedImage, const CTreeIndex& parent,
    const CTreeIndex& after)
{
    const CTreeCheck::QuietScope quiet(*GetTree());
    return InsertItemWithImages(text, image, selectedImage, parent, after);
}

CTreeIndex CTreeCheckPtr::InsertItemQuiet(const CTreeInsertRecord& record)
{
    const CTreeCheck::QuietScope quiet(*GetTree());
    return InsertItem(record);
}

bool CTreeCheckPtr::SetItemDataQuiet(const CTreeIndex& index, quint32 data)
{
    const CTreeCheck::QuietScope quiet(*GetTree());
    return index.SetItemData(data);
}

bool CTreeCheckPtr::SetItemPointerQuiet(const CTreeIndex& index, const void* pointer)
{
    const CTreeCheck::QuietScope quiet(*GetTree());
    return index.SetItemPointer(pointer);
}
