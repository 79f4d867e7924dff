#include "grid/dropdown/CCellDropDown.h"

#include "base/core/UserHooks.h"
#include "grid/buttons/CCellHandler.h"
#include "grid/dropdown/CButtonList.h"
#include "grid/dropdown/CGridCombo.h"

#include <QGuiApplication>
#include <QScreen>

namespace {

// Returns the text without the part that a completion left selected.
QString GetTypedText(const CCellValue& value)
{
    const auto [start, end] = value.selection;
    return end < 0 ? QString(value.text) : QString(value.text).remove(std::min(start, end), std::abs(end - start));
}

} // namespace

QRect PlaceDropDownList(const QRect& cell, const QSize& size, const QRect& screen)
{
    QRect list(QPoint(cell.left(), cell.bottom() + 1), size);
    if (list.bottom() > screen.bottom()) {
        list.moveBottom(cell.top() - 1);
        list.setTop(std::max(list.top(), screen.top()));
    }
    list.moveLeft(std::max(std::min(list.left(), screen.right() + 1 - list.width()), screen.left()));
    return list;
}

CCellDropDown::CCellDropDown(CCellHandler& handler)
    : CCellArrowDown(handler, CellButtonKind::DropDown), m_items(handler.GetProperty())
{
    QObject::connect(&m_items, &CDropDownItems::Narrowed, &m_items, [this] { OnNarrowed(); });
}

CCellDropDown::~CCellDropDown()
{
    // The pop-up is not closed here: that would hand the focus to a grid that is half destroyed. The grid deletes
    // it later, as a plain widget deletes its children, and until then it must reach neither handler nor grid.
    if (!m_combo)
        return;
    CButtonList& list = m_combo->GetList();
    m_combo->blockSignals(true);
    list.blockSignals(true);
    list.SetDropDownOwner(nullptr);
    list.ApplyColumnWidths(nullptr, 0);
}

const CCellProperty& CCellDropDown::GetProperty() const
{
    return GetHandler().GetProperty();
}

bool CCellDropDown::IsListVisible() const
{
    return m_combo && m_combo->isVisible();
}

CGridCombo* CCellDropDown::GetCombo() const
{
    return m_combo;
}

CButtonList* CCellDropDown::GetListGrid() const
{
    return m_combo ? &m_combo->GetList() : nullptr;
}

int CCellDropDown::GetListCurrentRow() const
{
    return m_combo ? m_combo->GetList().GetCurrentCell().row : -1;
}

int CCellDropDown::GetFilteredItem(int index)
{
    CCellValue item;
    return GetItem(item, index) ? item.GetValue32() : 0;
}

bool CCellDropDown::MatchesFilter(const CCellValue& value) const
{
    return value.text.contains(m_items.GetFilterText(), Qt::CaseInsensitive);
}

int CCellDropDown::FindListRow(const QString& text)
{
    CCellValue value;
    value.AssignText(text);
    return m_combo ? m_combo->FindRow(value, GetProperty().GetList().valueColumn, true) : GridIndex::NotSet;
}

bool CCellDropDown::SelectListRow(int row)
{
    if (!m_combo || !CanChoose())
        return false;
    CButtonList& list = m_combo->GetList();
    Q_EMIT list.DropDownStartEdit();
    m_combo->RefreshList();
    return list.SetCurrentCell(std::max(row, 0), 0, GridMove::MakeVisible) != CGridCursor::Refused;
}

bool CCellDropDown::CanChoose() const
{
    return GetProperty().HasList() && !GetHandler().GetParent().GetWindow().GetEditValue().IsReadOnly();
}

CGridCombo* CCellDropDown::CreateCombo(CGridBasic& grid)
{
    return new CGridCombo(&grid);
}

bool CCellDropDown::EnsureCombo()
{
    if (m_combo)
        return true;
    CGridBasic& grid = GetHandler().GetParent().GetWindow();
    CGridCombo* combo = CreateCombo(grid);
    if (!combo || !combo->Open()) {
        delete combo;
        return false;
    }
    m_combo = combo;
    combo->GetList().SetDropDownOwner(&GetHandler());
    grid.SetDropDownWidget(combo);
    GetHandler().GetParent().ConnectList(*combo);
    return true;
}

CellButtonResult CCellDropDown::Activate()
{
    if (GetProperty().buttonAction)
        return CCellArrowDown::Activate();
    if (IsListVisible()) {
        if (closeOnSecondClick)
            Close();
        return CellButtonResult::AlreadyOpen;
    }
    if (!CanChoose() || !EnsureCombo())
        return CellButtonResult::Nothing;
    OpenList();
    m_combo->FindRow(GetHandler().GetParent().GetWindow().GetEditValue(), GetProperty().GetList().valueColumn, true);
    return CellButtonResult::Done;
}

void CCellDropDown::OpenList()
{
    GetHandler().CloseOtherLists(*this);
    CButtonList& list = m_combo->GetList();
    // Starting an edit may load the cell anew, which closes lists.
    Q_EMIT list.DropDownStartEdit();
    list.SetScrollSetting(GetProperty().flags & ListFlag::ScrollsColumns ? GridAxis::Both : GridAxis::Rows);
    m_combo->RefreshList();
    list.ScrollTo(CGridView::ToStart, CGridView::ToStart);
    list.ShowRow(GridIndex::NotSet);
    PositionList();
    list.setFocus();
    m_combo->show();
}

int CCellDropDown::GetListWidth(int cellWidth)
{
    CButtonList& list = m_combo->GetList();
    list.ApplyColumnWidths(&GetProperty(), cellWidth);
    const int columns = list.GetContentRect().width();
    if (GetProperty().flags & ListFlag::FitsColumns)
        return columns + list.GetFrameExtraSize().width() + 1;
    const int given = GetProperty().listWidth.ToDeviceOnPainter(nullptr, MeasureUnit::Pixels, Qt::Horizontal);
    return given >= 1 ? given : columns + 2 * m_combo->frameWidth();
}

void CCellDropDown::PositionList()
{
    CGridBasic& grid = GetHandler().GetParent().GetWindow();
    const QRect cell = grid.MapRectToGlobal(
        grid.RedrawCells(CGridInterRect::Of(grid.GetCurrentCell()), CGridGeometry::RangeEnd::Included));
    const int line = m_combo->GetList().GetRowAxis().GetItemSize(GridIndex::Default);
    const QScreen* screen = QGuiApplication::screenAt(cell.center());
    const QSize size(GetListWidth(cell.width()), GetProperty().visibleRows * line + line / 2);
    m_combo->setGeometry(PlaceDropDownList(cell, size, (screen ? screen : grid.screen())->availableGeometry()));
}

void CCellDropDown::Close()
{
    m_items.ClearFilter();
    if (m_combo)
        m_combo->hide();
}

void CCellDropDown::ResetList()
{
    m_items.ClearSignature();
    if (m_combo)
        m_combo->RefreshList();
}

bool CCellDropDown::OnTextChanged(CCellValue& value)
{
    if (value.flags & CellFlag::CellCallback)
        return value.CallCellCallback(value, 0, GetHandler().GetParent().GetWindow()) != 0;
    if (value.flags & CellFlag::Modified)
        return true;
    if (!GetProperty().HasList())
        return false;
    if (GetProperty().flags & ListFlag::OpensOnTyping && !IsListVisible() && EnsureCombo())
        OpenList();

    const QString typed = GetTypedText(value);
    value.flags.setFlag(CellFlag::Completed, false);
    if (GetProperty().flags & ListFlag::Narrowing) {
        m_items.StartFilter(typed);
        return false;
    }
    const auto found = m_items.FindCompletion(typed);
    CCellValue item;
    const bool completes = found && m_items.GetItemAt(found->row, found->column, item);
    if (IsListVisible())
        m_combo->GetList().ShowRow(
            completes && (GetProperty().flags & ListFlag::FollowsTyping || item.text.size() == typed.size())
                ? found->row
                : GridIndex::NotSet);
    if (!completes)
        return false;
    value.CopyValue(item);
    value.text = typed + item.text.mid(typed.size());
    value.selection = {typed.size(), value.text.size()};
    value.flags |= CellFlag::Completed;
    return true;
}

void CCellDropDown::OnNarrowed()
{
    CCellValue proposal;
    const QString& filter = m_items.GetFilterText();
    const bool hasItem = !filter.isEmpty() && GetItem(proposal, 0);
    if (m_combo) {
        m_combo->RefreshList();
        m_combo->GetList().ShowRow(hasItem ? 0 : GridIndex::NotSet);
    }
    if (!hasItem)
        return;
    const int position = proposal.text.indexOf(filter, 0, Qt::CaseInsensitive);
    proposal.selection = {position + filter.size(), position};
    GetHandler().GetParent().SetValueFromList(proposal);
}

std::optional<int> CCellDropDown::FindItem(const CCellValue& value)
{
    // When several items have the same text, the highlighted one goes first, then the one whose number the cell holds.
    CCellValue item;
    const int current = IsListVisible() ? GetListCurrentRow() : -1;
    if (GetItem(item, current) && item.text == value.text)
        return current;
    m_items.ClearFilter();
    for (int row = 0; row < m_items.GetCount(); ++row) {
        if (GetItem(item, row) && item.text == value.text && item.GetValue32() == value.GetValue32())
            return row;
    }
    const auto found = m_items.FindCompletion(value.text);
    // In a list that allows free texts, what the user typed isn't silently completed to a longer item.
    const bool isFree = !GetProperty().flags.testFlag(ListFlag::ListBound);
    if (!found
        || (isFree && m_items.GetItemAt(found->row, found->column, item) && item.text.size() != value.text.size()))
        return {};
    return found->row;
}

bool CCellDropDown::Validate(CCellValue& value, bool fromList)
{
    if (!GetProperty().HasList() || value.flags & (CellFlag::CellCallback | CellFlag::Modified) || value.IsCheckBox())
        return true;
    value.flags.setFlag(CellFlag::Completed, false);
    if (value.text.isEmpty()) {
        value.ResetValue();
        return true;
    }
    CCellValue item;
    if (const auto row = FindItem(value); row && GetItem(item, *row)) {
        if (!fromList)
            item.text = value.text;
        value.CopyValue(item);
        value.flags |= CellFlag::Completed;
        return !value.IsOutOfRange();
    }
    if (!GetProperty().flags.testFlag(ListFlag::ListBound))
        return true;
    Close();
    GetHandler().GetParent().GetWindow().ShowMessageBox(
        QCoreApplication::translate("CCellDropDown", "Item not in list"), UserHooks::IconExclamation);
    return false;
}
