#include "grid/core/CGridCursor.h"

#include "widgets/desktop/KeyState.h"
#include "widgets/status/CStatusBarHolder.h"

#include <QCoreApplication>
#include <QScopedValueRollback>

using ZentaGrid::CDistances;

namespace {

// A mark that is drawn outside its cell reaches this far beyond it.
constexpr int MarkReach = 5;

// Returns the visible item nearest to the index, preferring items that are fully visible.
int ClampToView(const CDistances& axis, int index)
{
    if (index < axis.GetLeading())
        return index;
    const int first = axis.GetFirstShown();
    return std::min(std::clamp(index, first, first + std::max(axis.GetFullyShown() - 1, 0)),
        std::max(axis.GetCount() - 1, 0));
}

bool CanRead(const CGridGeometry& grid, CGridCell cell)
{
    return grid.HasCell(cell)
           || (grid.HasState(GridState::UnboundedRows) && cell.row >= 0 && cell.column >= 0
               && cell.column < grid.GetColumnCount());
}

} // namespace

bool CGridCursor::ReadCell(CCellValue& value, CGridCell cell, CellParts parts)
{
    const CGridCell source = DataToSource(cell);
    return ReadCellValue(value, source.row, source.column, parts);
}

bool CGridCursor::ReadCellInCurrentRow(CCellValue& value, int sourceColumn, CellParts parts)
{
    return GetCellValue(value, GetCurrentSource().row, sourceColumn, parts | CellPart::CurrentRow);
}

bool CGridCursor::WriteCurrentRowValue(const CCellValue& value, int sourceColumn)
{
    return WriteCellValue(value, GetCurrentSource().row, sourceColumn);
}

QCString CGridCursor::GetCellText(int row, int column)
{
    CCellValue value;
    if (!ReadCell(value, {column, row}, CellPart::Value | CellPart::InfoText))
        return {};
    return value.infoText.isEmpty() ? value.text : value.infoText;
}

void CGridCursor::ResetValueLook(CCellValue& value, CellParts parts) const
{
    value.Clear(parts);
    value.fontElement = GetFontElement();
}

bool CGridCursor::CompleteTarget(CGridCell& cell, GridMoves flags) const
{
    if (flags & GridMove::AsGiven)
        return true;
    cell = {cell.column < 0 ? m_current.column : cell.column, cell.row < 0 ? m_current.row : cell.row};
    cell.column = std::min(cell.column, GetColumnCountForRow(cell.row) - 1);
    cell.row = std::min(cell.row, GetRowCountForColumn(cell.column) - 1);
    const CGridInterRect limits = GetSelectableCells();
    return flags & GridMove::SkipLimits || (cell.column >= limits.left && cell.row >= limits.top && HasCell(cell));
}

int CGridCursor::SetCurrentCell(int row, int column, GridMoves flags)
{
    CGridCell cell{column, row};
    if (!CompleteTarget(cell, flags))
        return Refused;
    std::optional<CGridMarkGuard> hidden;
    if (!flags.testFlag(GridMove::KeepMark))
        hidden.emplace(*this);
    if ((cell != m_current && !EndOpenEdit())
        || (!flags.testFlag(GridMove::SkipCanSelect) && !CanSelectCell(cell.row, cell.column)))
        return Refused;

    if (!flags.testFlag(GridMove::NoExtend))
        ExtendSelection(cell);
    const GridAxes scrolled = Reveal(cell, flags);
    InvalidateMark();
    m_current = cell;
    InvalidateMark();
    if (!flags.testFlag(GridMove::KeepSelection) && !IsCellSelected(cell.row, cell.column))
        SelectCurrentCell();
    AnnounceCurrentCell();
    OnAfterMove(cell.row, cell.column);
    return scrolled;
}

GridAxes CGridCursor::Reveal(CGridCell cell, GridMoves flags)
{
    if (!flags.testFlag(GridMove::MakeVisible)
        && (!HasState(GridState::KeepCurrentInView) || flags & GridMove::NoScroll))
        return {};
    CGridCell origin;
    const GridAxes axes = GetOriginToShow(cell, origin,
        CDistances::RevealFlags().setFlag(CDistances::Reveal::PageWise, flags & GridMove::PageWise));
    if (axes)
        ScrollTo(origin.column, origin.row, false);
    return axes;
}

void CGridCursor::AnnounceCurrentCell()
{
    if (!IsAtPreviousCell()) {
        const CGridCell source = GetCurrentSource();
        ResetValueLook(m_editValue, {});
        if (CanRead(*this, m_current))
            OnCurrentCellChanged(source.row, source.column, CellPart::Everything);
        NoteLoaded();
    }
    ShowInfoInStatusLine();
}

void CGridCursor::LoadCurrentCell()
{
    ResetValueLook(m_editValue, {});
    if (CanRead(*this, m_current))
        ReadCell(m_editValue, m_current, CellPart::Everything);
    NoteLoaded();
}

void CGridCursor::NoteLoaded()
{
    m_previous = m_current;
    if (HasOption(GridOption::KeepLoadedCopy))
        m_loadedCopy = m_editValue;
}

void CGridCursor::ShowInfoInStatusLine()
{
    CStatusBarHolder* line = HasState(GridState::InfoInStatusLine) && hasFocus() ? GetStatusLine() : nullptr;
    if (!line)
        return;
    if (m_editValue.infoText.isEmpty())
        line->ShowMessage(QCoreApplication::translate("CGridBasic", "Klaar"), true);
    else
        line->ShowMessage(m_editValue.infoText);
}

bool CGridCursor::GotoCell(CGridCell source)
{
    const CGridCell cell = SourceToData(source);
    return SetCurrentCell(cell.row, cell.column, GridMove::MakeVisible) != Refused;
}

void CGridCursor::ShiftCurrentCell(int columns, int rows)
{
    InvalidateMark();
    m_current = {m_current.column + columns, m_current.row + rows};
    InvalidateMark();
}

void CGridCursor::ScrollTo(int column, int row, bool clampCurrent)
{
    CGridView::ScrollTo(column == ToCurrent ? m_current.column : column, row == ToCurrent ? m_current.row : row,
        clampCurrent);
}

void CGridCursor::ResetCursor()
{
    ForgetPreviousCell();
    SetCurrentCell(0, GridIndex::Header);
}

bool CGridCursor::MoveCurrentCell(const CGridMoveRequest& request)
{
    if (!EndOpenEdit())
        return false;
    const bool extend = request.extend && HasOption(GridOption::RangeSelection);
    PrepareExtension(extend);

    const CGridCell target = request.Resolve(*this, m_current);
    GridMoves flags = GridMove::KeepMark | GridMove::MakeVisible;
    flags.setFlag(GridMove::PageWise, request.IsPaging());
    const bool isMade = target == m_current || SetCurrentCell(target.row, target.column, flags) != Refused;
    if (extend)
        FinishSelection();
    return isMade;
}

void CGridCursor::PrepareExtension(bool extend)
{
    if (!extend) {
        EndRangeSelection();
        m_anchor.reset();
    } else {
        const bool goesOn = m_anchor && !m_selection.empty();
        SelectionCommandAtData(goesOn ? SelectionMode::Resume : SelectionMode::Start, m_current);
    }
}

void CGridCursor::MoveAfterEnter()
{
    const bool isDown = HasOption(GridOption::EnterMovesDown) != IsKeyDown(Qt::Key_Shift);
    isDown ? MoveDown() : MoveRight();
}

void CGridCursor::OnScrolled(bool clampCurrent)
{
    const CGridCell seen{ClampToView(GetColumnAxis(), m_current.column), ClampToView(GetRowAxis(), m_current.row)};
    if (!clampCurrent || seen == m_current)
        return;
    InvalidateMark();
    m_current = seen;
    InvalidateMark();
    AnnounceCurrentCell();
}

void CGridCursor::RefreshAfterCountChange(GridRefreshes flags)
{
    if (m_isRefreshing)
        return;
    const QScopedValueRollback guard(m_isRefreshing, true);
    const CGridCell counted{GetColumnAxis().GetCount(), GetRowAxis().GetCount()};
    GridAxes axes;
    ApplyStoredSizes(axes.setFlag(GridAxis::Columns, flags & GridRefresh::Columns)
                         .setFlag(GridAxis::Rows, flags & GridRefresh::Rows));

    const CGridInterRect all = GetAllCells();
    const CGridCell origin = GetShownOrigin();
    if (origin.column > all.right || origin.row > all.bottom)
        ScrollTo(origin.column > all.right ? ToStart : KeepFirst, origin.row > all.bottom ? ToStart : KeepFirst, false);
    if (!flags.testFlag(GridRefresh::KeepCurrent) && !all.IsEmpty()
        && (m_current.column > all.right || m_current.row > all.bottom))
        SetCurrentCell(m_current.row, m_current.column);
    if (counted != CGridCell{GetColumnAxis().GetCount(), GetRowAxis().GetCount()})
        OnCountsChanged();
    if (flags & GridRefresh::ReloadCurrent)
        LoadCurrentCell();
}

void CGridCursor::HideCellMark()
{
    if (m_markHidden++ == 0)
        InvalidateMark();
}

void CGridCursor::ShowCellMark()
{
    if (--m_markHidden == 0)
        InvalidateMark();
}

void CGridCursor::SetMarkSuspended(bool suspended)
{
    m_isMarkSuspended = suspended;
    InvalidateMark();
}

void CGridCursor::SetDragCell(CGridCell cell)
{
    InvalidateMark();
    m_dragCell = cell;
    InvalidateMark();
}

void CGridCursor::SetDragging(bool on)
{
    if (on == m_isDragging)
        return;
    InvalidateMark();
    m_isDragging = on;
    InvalidateMark();
}

CGridInterRect CGridCursor::GetMarkRange() const
{
    const CGridCell cell = GetMarkCell();
    const auto before = [](int index, int span) { return static_cast<int>(std::max<qint64>(qint64(index) - span, 0)); };
    const auto after = [](int index, int span, int count) {
        return static_cast<int>(std::min<qint64>(qint64(index) + span, count - 1));
    };
    return {before(cell.column, m_markSpan.left), before(cell.row, m_markSpan.top),
        after(cell.column, m_markSpan.right, GetColumnCount()), after(cell.row, m_markSpan.bottom, GetRowCount())};
}

void CGridCursor::InvalidateMark()
{
    if (!IsPrinting() && isVisible() && HasCell(GetMarkCell()))
        InvalidatePixels(GetRepaintArea(RedrawCells(GetMarkRange(), RangeEnd::Included), MarkReach));
}
