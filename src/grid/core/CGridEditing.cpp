#include "grid/core/CGridEditing.h"

#include "grid/editing/CGridEditor.h"
#include "grid/editing/CellInput.h"
#include "grid/search/CGridSearchData.h"
#include "widgets/dialogs/MessageBox.h"
#include "widgets/handles/CWaitCursorScope.h"

#include <QApplication>
#include <QScopedValueRollback>

namespace {

// While one grid starts an edit, its hooks may open another grid, which must not start an edit of its own.
bool isAnyEditStarting = false;

QString GetErrorText(GridError error)
{
    switch (error) {
    case GridError::None: break;
    case GridError::ReadOnly: return QCoreApplication::translate("CGridBasic", "Deze cel kan niet gewijzigd worden.");
    case GridError::OutOfRange: return QCoreApplication::translate("CGridBasic", "Number is out of range.");
    case GridError::NotANumber: return QCoreApplication::translate("CGridBasic", "It is not a valid number.");
    case GridError::NotADate: return QCoreApplication::translate("CGridBasic", "It is a wrong date format.");
    case GridError::EditStillOpen:
        return QCoreApplication::translate("CGridBasic", "Please terminate input first - press Enter or Esc.");
    case GridError::ClipboardData:
        return QCoreApplication::translate("CGridBasic", "Failed to retrieve clipboard data.");
    case GridError::NothingFound: return QCoreApplication::translate("CGridBasic", "Geen gegevens gevonden.");
    case GridError::ClipboardBusy:
        return QCoreApplication::translate("CGridBasic",
            "Kan de clipboard niet openen. Een andere toepassing gebruikt hem.");
    case GridError::ClipboardNotEmptied:
        return QCoreApplication::translate("CGridBasic", "Kan de clipboard niet leeg maken");
    case GridError::NotAColour: return QCoreApplication::translate("CGridBasic", "Kleur niet herkend.");
    }
    return {};
}

GridError ToError(CCellValue::ParseResult result)
{
    switch (result) {
    case CCellValue::ParseResult::OutOfRange: return GridError::OutOfRange;
    case CCellValue::ParseResult::NotANumber:
    case CCellValue::ParseResult::BadExpression: return GridError::NotANumber;
    case CCellValue::ParseResult::NotADate: return GridError::NotADate;
    case CCellValue::ParseResult::NotAColour: return GridError::NotAColour;
    default: return GridError::None;
    }
}

int AddUsualIcon(int type)
{
    constexpr int IconMask = 0xf0;
    constexpr int ButtonMask = 0xf;
    const int buttons = type & ButtonMask;
    const bool wantsIcon =
        !(type & IconMask) && buttons != UserHooks::ButtonAbortRetryIgnore && buttons < UserHooks::ButtonRetryCancel;
    return wantsIcon ? type | UserHooks::IconExclamation : type;
}

bool HasLostCurrentCell(const CGridCursor& grid)
{
    return !grid.HasCell(grid.GetCurrentCell()) && !grid.HasState(GridState::UnboundedRows);
}

// Moves `cell` on to the next cell of a search. Returns true when a column header on the way matches.
bool StepSearch(CGridSearchData& search, const CGridInterRect& all, CGridCell& cell)
{
    if (search.flags & SearchFlag::Forward) {
        if (cell.row++ < all.bottom)
            return false;
        cell = {cell.column < all.right ? cell.column + 1 : 0, 0};
        return search.Test(GridIndex::Header, cell.column);
    }
    if (cell.row > 0) {
        --cell.row;
        return false;
    }
    if (search.Test(GridIndex::Header, cell.column))
        return true;
    cell = {cell.column > 0 ? cell.column - 1 : all.right, all.bottom};
    return false;
}

} // namespace

void CGridEditing::StartEdit(const QEvent* cause, Editor editor)
{
    if (m_isEditing || m_isCommitting || isAnyEditStarting)
        return;
    const QScopedValueRollback starting(isAnyEditStarting, true);
    if (!IsAtPreviousCell())
        LoadCurrentCell();
    m_isEditing = true;
    OnBeforeEdit(cause, editor);
    if (!GetEditValue().IsCheckBox()) {
        if (GetEditValue().flags & CellFlag::ReloadAroundEdit)
            LoadCurrentCell();
        if (editor == Editor::Open)
            OpenEditor();
    }
    GetEditValue().RememberValue();
    OnAfterEditStart(cause, editor);
}

void CGridEditing::OpenEditor()
{
    if (!m_isEditing || IsEditorVisible())
        return;
    if (!m_editor)
        m_editor = new CGridEditor(*this);
    BeginEdit();
    PositionEditor();
}

void CGridEditing::BeginEdit()
{
    m_editor->setText(GetEditValue().text);
    m_editor->selectAll();
    if (const CFontPtr font = GetEditValue().fontElement->GetFont(CMetricsContext()))
        m_editor->setFont(*font);
}

void CGridEditing::PositionEditor()
{
    PlaceEditor();
    m_editor->show();
    m_editor->setFocus();
}

void CGridEditing::PlaceEditor()
{
    const CGridCell cell = GetCurrentCell();
    const QSize span = m_editorSpan.expandedTo({1, 1});
    QRect place =
        RedrawCells({cell.column, cell.row, cell.column + span.width(), cell.row + span.height()}, RangeEnd::Excluded)
            .adjusted(0, 0, 1, 1);
    const QSize wanted = Oriented(m_editorSpan);
    if (wanted.width() < 1)
        place.setRight(width());
    if (wanted.height() < 1)
        place.setBottom(height());
    m_editor->setGeometry(place);
}

bool CGridEditing::IsEditorVisible() const
{
    return m_editor && !m_editor->isHidden();
}

void CGridEditing::TakeEditorText(CCellValue& value) const
{
    if (m_isEditing && IsEditorVisible())
        value.text = m_editor->text();
}

void CGridEditing::SetEditSelection(int start, int end)
{
    CCellValue& value = GetEditValue();
    value.selection = {std::min(start, end), std::min(std::max(start, end), value.text.size())};
}

bool CGridEditing::AcceptChar(QChar character) const
{
    return AcceptsCharacter(GetEditValue(), character);
}

bool CGridEditing::CommitCurrentCell()
{
    if (HasLostCurrentCell(*this)) {
        CloseEditor();
        return false;
    }
    TakeEditorText(GetEditValue());
    return CommitCellValue(GetEditValue(), GetCurrentSource());
}

bool CGridEditing::CommitCellValue(CCellValue& value, CGridCell source)
{
    if (m_isCommitting)
        return false;
    const QScopedValueRollback committing(m_isCommitting, true);
    if (value.IsReadOnly()) {
        QApplication::beep();
        return false;
    }
    if (!ValidateInput(value) || !WriteCellValue(value, source.row, source.column))
        return false;
    // A text may run over into the cells beside it.
    InvalidateDataRow(SourceToData(source).row);
    CloseEditor();
    value.flags.setFlag(CellFlag::Modified, false);
    return true;
}

bool CGridEditing::ValidateInput(CCellValue& value)
{
    const GridError error = NeedsParsing(value) ? ToError(value.ParseText()) : GridError::None;
    if (error == GridError::None)
        return true;
    ShowError(error);
    if (IsEditorVisible())
        m_editor->setFocus();
    return false;
}

bool CGridEditing::CommitAndMove()
{
    if (!CommitCurrentCell())
        return false;
    MoveAfterEnter();
    return true;
}

void CGridEditing::CloseEditor()
{
    if (!m_isEditing || m_isClosing)
        return;
    const QScopedValueRollback closing(m_isClosing, true);
    if (IsEditorVisible()) {
        TakeEditorText(GetEditValue());
        GetEditValue().flags |= CellFlag::TextEdited;
        // Hiding the editor would hand the focus to whichever widget comes next.
        if (focusWidget() == m_editor && window()->focusWidget() == m_editor)
            setFocus();
        m_editor->hide();
    }
    m_isEditing = false;
    if (GetEditValue().flags & CellFlag::ReloadAroundEdit)
        LoadCurrentCell();
    InvalidateDataRow(GetCurrentCell().row);
}

bool CGridEditing::EnterText(CGridCell cell, const QString& text)
{
    if (!EndOpenEdit())
        return false;
    ForgetPreviousCell();
    if (SetCurrentCell(cell.row, cell.column, GridMove::Unseen) == Refused || GetEditValue().IsReadOnly())
        return false;
    StartEdit(nullptr, Editor::StayClosed);
    GetEditValue().text = text;
    const bool isStored = CommitCurrentCell();
    CloseEditor();
    ForgetPreviousCell();
    return isStored;
}

CGridEditing::EndEdit CGridEditing::TryEndEdit()
{
    if (!m_isEditing || !HasOption(GridOption::EndEditOnRequest))
        return EndEdit::NotAsked;
    return CommitCurrentCell() ? EndEdit::Ended : EndEdit::Failed;
}

bool CGridEditing::RequireEditEnded()
{
    if (TryEndEdit() != EndEdit::Failed)
        return true;
    ShowError(GridError::EditStillOpen);
    return false;
}

void CGridEditing::OnEditorFocusLost()
{
    if (!hasFocus())
        OnFocusLost();
}

void CGridEditing::OnFocusLost()
{
    SetMarkSuspended(true);
    StopExtending();
    // A refused value stays in the open editor.
    if (m_isEditing && !m_isCommitting && !m_isClosing && HasState(GridState::CommitOnFocusLoss))
        static_cast<void>(CommitCurrentCell());
}

void CGridEditing::OnFocusGained()
{
    SetMarkSuspended(false);
    if (m_isClosing)
        return;
    if (IsEditorVisible())
        m_editor->setFocus();
    else if (!m_isEditing && HasCell(GetCurrentCell()))
        SetCurrentCell(GetCurrentCell().row, GetCurrentCell().column,
            GridMove::AsGiven | GridMove::NoScroll | GridMove::NoExtend);
}

void CGridEditing::OnScrolled(bool clampCurrent)
{
    CGridCursor::OnScrolled(clampCurrent);
    m_lastError = GridError::None;
}

void CGridEditing::OnGeometryChanged()
{
    CGridCursor::OnGeometryChanged();
    if (m_isEditing && HasLostCurrentCell(*this))
        CloseEditor();
    if (IsEditorVisible())
        PlaceEditor();
}

void CGridEditing::ChangeSelectedCells(CGridInterRect range, CellParts parts,
    const std::function<bool(CCellValue&)>& change)
{
    if (m_isEditing) {
        QApplication::beep();
        return;
    }
    const CWaitCursorScope wait;
    ForEachSelectedCellData([&](CGridCell cell) {
        const CGridCell source = DataToSource(cell);
        CCellValue value;
        // A cell that refuses the change keeps its value.
        if (range.Contains(cell) && GetCellValue(value, source.row, source.column, parts) && change(value))
            static_cast<void>(WriteCellValue(value, source.row, source.column));
        return true;
    });
    InvalidatePixels(rect());
    LoadCurrentCell();
}

void CGridEditing::ClearCellsAllWithin(const CGridInterRect& range)
{
    ChangeSelectedCells(range, CellPart::Value | CellPart::InfoText | CellPart::Flags, [](CCellValue& value) {
        const bool clearsInfo = !value.flags.testFlag(CellFlag::InfoProtected);
        if (!value.IsReadOnly())
            value.Clear(CellPart::OnlyNamed | CellPart::KeepKind | CellPart::Value);
        if (clearsInfo) {
            value.infoText.clear();
            value.flags |= CellFlag::InfoChanged;
        }
        return clearsInfo || !value.IsReadOnly();
    });
}

void CGridEditing::ClearCellsValue()
{
    ChangeSelectedCells(GetAllCells(), CellPart::Value | CellPart::Flags, [](CCellValue& value) {
        value.RememberValue();
        value.Clear(CellPart::OnlyNamed | CellPart::KeepKind | CellPart::Value);
        return !value.IsReadOnly();
    });
}

void CGridEditing::ClearCellsInfo()
{
    ChangeSelectedCells(GetAllCells(), CellPart::Value | CellPart::InfoText | CellPart::Flags, [](CCellValue& value) {
        value.infoText.clear();
        value.flags |= CellFlag::InfoChanged;
        return !value.flags.testFlag(CellFlag::InfoProtected);
    });
}

bool CGridEditing::Search(CGridSearchData& search)
{
    const CWaitCursorScope wait;
    const CGridInterRect all = GetAllCells();
    if (!EndOpenEdit())
        return false;
    // A replacement may change the current cell.
    ForgetPreviousCell();
    search.Begin();
    if (!all.IsEmpty()) {
        const CGridCell start{std::clamp(GetCurrentCell().column, 0, all.right),
            std::clamp(GetCurrentCell().row, 0, all.bottom)};
        CGridCell cell = start;
        do {
            if (StepSearch(search, all, cell)
                || ((cell != start || search.flags & SearchFlag::Replace) && search.Test(cell.row, cell.column)))
                return SetCurrentCell(cell.row, cell.column) != Refused;
        } while (cell != start);
    }
    ShowError(GridError::NothingFound);
    return false;
}

void CGridEditing::ShowError(GridError error)
{
    if (std::exchange(m_lastError, error) != error && error != GridError::None)
        ShowMessageBox(GetErrorText(error), error == GridError::NothingFound ? 0 : UserHooks::IconExclamation);
}

void CGridEditing::ShowReadOnlyMessage()
{
    ShowMessageBox(GetErrorText(GridError::ReadOnly), UserHooks::IconExclamation);
}

int CGridEditing::ShowMessageBox(const QString& text, int type)
{
    QString caption = m_caption.isEmpty() ? GetDefaultCaption() : m_caption;
    if (caption.isEmpty())
        caption = QCoreApplication::translate("CGridBasic", "Generic Application Title");
    const CGridMarkGuard hidden(*this);
    QApplication::beep();
    const int answer = MessageBoxOwned(window(), text, caption, AddUsualIcon(type));
    setFocus();
    return answer;
}
