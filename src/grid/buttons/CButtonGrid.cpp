#include "grid/buttons/CButtonGrid.h"

#include "grid/dropdown/CCellHandlerCompleter.h"
#include "grid/dropdown/CGridCombo.h"
#include "grid/editing/CGridEditor.h"

#include <QMouseEvent>
#include <QScopedValueRollback>

bool CButtonGrid::GetCellValue(CCellValue& value, int row, int column, CellParts parts)
{
    CCellProperty property;
    CCellValProp bound(property, value);
    if (!GetCellValueProp(bound, row, column, parts))
        return false;
    value = bound;
    if (property.HasList())
        value.flags |= CellFlag::ListInput;

    if (&value == &GetEditValue()) {
        const QScopedValueRollback closing(m_isClosingList, true);
        CloseLists();
        m_offer.reset();
        m_handler.GetProperty() = std::move(property);
        m_handler.SyncButtons();
        // The buttons of the cell that was current may lie anywhere beside it.
        InvalidatePixels(rect());
    }
    return true;
}

CCellProperty CButtonGrid::ReadProperty(CGridCell source)
{
    CCellProperty property;
    CCellValProp value(property);
    GetCellValueProp(value, source.row, source.column, CellPart::ForPainting);
    return property;
}

bool CButtonGrid::StoreCellValue(const CCellValue& value, int row, int column)
{
    return ReadProperty({column, row}).CallCheck(value, *this);
}

bool CButtonGrid::CommitCellValue(CCellValue& value, CGridCell source)
{
    // What is pasted or replaced has to be found in the list of its own cell.
    if (&value != &GetEditValue() && ReadProperty(source).HasList()) {
        const CGridCell current = GetCurrentCell();
        const bool isStored = EnterText(SourceToData(source), value.text);
        SetCurrentCell(current.row, current.column, GridMove::Unseen);
        return isStored;
    }
    const QScopedValueRollback closing(m_isClosingList, true);
    if (&value == &GetEditValue())
        TakeBackOffer();
    if ((IsEditing() && !value.CallCellCallback(value, 1, *this)) || !CGrid::CommitCellValue(value, source))
        return false;
    m_offer.reset();
    CloseLists();
    return true;
}

void CButtonGrid::TakeBackOffer()
{
    // The kind and the value of an item belong to its text, not to what the user typed in its place.
    CCellValue& value = GetEditValue();
    if (!m_offer || value.text == m_offer->itemText)
        return;
    m_offer->ownValue.text = value.text;
    value.CopyValue(m_offer->ownValue);
    m_offer.reset();
}

void CButtonGrid::ClearValue(CCellValProp& value, CellParts parts) const
{
    value.Clear(parts);
    value.fontElement = GetFontElement();
}

bool CButtonGrid::ValidateInput(CCellValue& value)
{
    const bool fromList = !HasState(GridState::KeepTypedText);
    const bool isBound = GetProperty().flags & ListFlag::ListBound;
    if (&value != &GetEditValue() || !value.flags.testFlag(CellFlag::ListInput) || !GetProperty().HasList()
        || (!fromList && !isBound && value.flags & CellFlag::Sticky))
        return CGrid::ValidateInput(value);
    return m_handler.ValidateAll(value, fromList) || (!isBound && CGrid::ValidateInput(value));
}

QRect CButtonGrid::GetRectOf(CGridCell cell) const
{
    return HasCell(cell) ? RedrawCells(CGridInterRect::Of(cell), RangeEnd::Included) : QRect();
}

void CButtonGrid::PlaceButtonAtPoint(const QPoint& point, CCellButton& button) const
{
    PlaceButtonInCell(ScreenToData(CellFromPoint(point)), button);
}

void CButtonGrid::LayoutButtons()
{
    m_handler.LayoutButtons(IsMarkVisible() && !IsEditorVisible() ? GetCurrentRect() : QRect());
}

void CButtonGrid::DrawOnPainter(const CGridDrawArgs& args)
{
    CGrid::DrawOnPainter(args);
    if (IsPrinting() || !args.painter || args.painter->IsPrinting())
        return;
    LayoutButtons();
    m_handler.DrawAll(*args.painter);
}

bool CButtonGrid::OnMouseDown(const QMouseEvent& event)
{
    // An image button can be pressed in any cell; other buttons work only in the current cell.
    const CGridCell cell = ScreenToData(CellFromPoint(event.pos()));
    setFocus();
    LayoutButtons();
    if (!m_handler.ButtonAt(event.pos()) && HasCell(cell)
        && ReadProperty(DataToSource(cell)).cellButton == CellButtonKind::Image)
        SetCurrentCell(cell.row, cell.column, GridMove::NoScroll);
    if (!IsEditing() && !IsAtPreviousCell())
        LoadCurrentCell();
    LayoutButtons();

    const CellButtonResult result = m_handler.MousePress(event.pos());
    FollowResult(result);
    return result != CellButtonResult::Nothing || CGrid::OnMouseDown(event);
}

void CButtonGrid::FollowResult(CellButtonResult result)
{
    if ((result != CellButtonResult::Edited && result != CellButtonResult::EditedAndCommit)
        || GetEditValue().IsReadOnly())
        return;
    const CCellValue edited = GetEditValue();
    StartEdit(nullptr, Editor::StayClosed);
    GetEditValue().CopyValue(edited);
    OpenEditor();
    // A refused value stays in the open editor.
    if (result == CellButtonResult::EditedAndCommit)
        static_cast<void>(CommitCurrentCell());
}

void CButtonGrid::mouseMoveEvent(QMouseEvent* event)
{
    if (!m_handler.MouseMove(event->pos()))
        CGrid::mouseMoveEvent(event);
}

void CButtonGrid::mouseReleaseEvent(QMouseEvent* event)
{
    CGrid::mouseReleaseEvent(event);
    if (event->button() == Qt::LeftButton)
        FollowResult(m_handler.MouseRelease());
}

void CButtonGrid::BeginEdit()
{
    if (!m_completer) {
        m_completer = new CCellHandlerCompleter(this);
        GetEditor()->setCompleter(m_completer);
        connect(GetEditor(), &QLineEdit::textEdited, this, &CButtonGrid::OnTyped);
    }
    m_completer->AttachModel(m_handler);
    CGrid::BeginEdit();
    InvalidateDataRow(GetCurrentCell().row);
}

void CButtonGrid::OnTyped(const QString& text)
{
    // The editor completes its own text; the buttons only follow with their list.
    CCellValue typed = GetEditValue();
    typed.text = text;
    typed.selection = {};
    m_handler.OnTextChanged(typed);
}

void CButtonGrid::RefreshLists()
{
    m_handler.ResetAllLists();
    if (!IsEditorVisible())
        return;
    // The selected part is a completion, which the user didn't type.
    const QLineEdit& editor = *GetEditor();
    OnTyped(editor.text().remove(editor.selectionStart(), editor.selectionLength()));
}

void CButtonGrid::SetValueFromList(const CCellValue& proposal)
{
    if (!IsEditing())
        return;
    m_offer = Offer{proposal.text, m_offer ? m_offer->ownValue : GetEditValue()};
    GetEditValue().CopyValue(proposal);
    InvalidateDataRow(GetCurrentCell().row);
}

void CButtonGrid::ConnectList(CGridCombo& combo)
{
    const CButtonList* list = &combo.GetList();
    connect(&combo, &CGridCombo::DropDownHide, this, &CButtonGrid::DropDownHidden);
    connect(list, &CButtonList::DropDownSelect, this, &CButtonGrid::DropDownSelected);
    connect(list, &CButtonList::DropDownSave, this, &CButtonGrid::DropDownSaved);
    connect(list, &CButtonList::DropDownStartEdit, this, &CButtonGrid::DropDownStartedEdit);
    connect(list, &CButtonList::DropDownCancel, this, &CButtonGrid::DropDownCancelled);
    connect(list, &CButtonList::DropDownMousePressEvent, this, &CButtonGrid::DropDownHandleMousePressEvent);
    connect(list, &CButtonList::DropDownKeyPressEvent, this, &CButtonGrid::DropDownHandleKeyPressEvent);
}

void CButtonGrid::DropDownSelected(CButtonList* pGrid, CGridRealIndex activeRow, CGridRealIndex)
{
    CCellValue item;
    if (!IsEditing() || !pGrid->GetCellValue(item, activeRow, GetProperty().GetList().valueColumn, CellPart::Value))
        return;
    if (item.GetKind() == CellKind::Empty)
        item.ClearToKind(GetEditValue().GetKind());
    SetValueFromList(item);
    if (IsEditorVisible())
        GetEditor()->setText(item.text);
}

void CButtonGrid::DropDownSaved()
{
    if (IsEditing() && !CommitCurrentCell() && !IsEditorVisible())
        DropDownCancelled();
}

void CButtonGrid::DropDownCancelled()
{
    CloseEditor();
    LoadCurrentCell();
}

void CButtonGrid::DropDownHidden()
{
    // When the desktop closes the list, the row that the mouse happened to pass must not count as chosen.
    if (!m_isClosingList && IsEditing() && !IsEditorVisible())
        DropDownCancelled();
}

void CButtonGrid::DropDownHandleKeyPressEvent(QKeyEvent* event)
{
    if (IsTyping(*event))
        OpenEditor();
    if (IsEditorVisible())
        static_cast<QObject*>(GetEditor())->event(event);
}

int CButtonGrid::ListRowsThatFit(const QWidget* within) const
{
    const QWidget* window = within ? within : this;
    const QRect cell = GetCurrentRect().translated(window->mapFromGlobal(mapToGlobal({})));
    const int room =
        2 * cell.center().y() > window->height() ? cell.bottom() + 1 : window->height() - cell.bottom() - 1;
    return room / std::max(GetDefaultFontElement()->GetLineHeight(CMetricsContext()), 1);
}

int CButtonGrid::ListRowsThatFit(CCellProperty& property, const QWidget* within) const
{
    property.visibleRows = RowsThatFit(property.GetRowCount(), within);
    return ListRowsThatFit(within);
}
