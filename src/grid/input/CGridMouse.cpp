#include "grid/input/CGridMouse.h"

#include "grid/clipboard/ClipboardBuffers.h"
#include "widgets/desktop/Drag.h"

#include <QPointer>

using DragStep = CGridBasic::DragStep;
using SelectionMode = CGridCursor::SelectionMode;

namespace {

// The current cell is dragged by a band that reaches this many pixels outside and inside its border.
constexpr int HandleOutside = 2;
constexpr int HandleInside = 3;

QRect Grown(const QRect& rect, int by)
{
    return rect.adjusted(-by, -by, by, by);
}

} // namespace

bool CGridMouse::Press(const QPoint& point, Qt::KeyboardModifiers modifiers)
{
    m_grid.setFocus();
    const CGridMarkGuard hidden(m_grid);
    const CGridCell screen = m_grid.CellFromPoint(point);
    if (screen.column > m_grid.GetColumnAxis().GetScreenCount() || screen.row > m_grid.GetRowAxis().GetScreenCount())
        return false;
    if (!m_grid.HasState(GridState::PressKeepsEdit) && !m_grid.EndOpenEdit())
        return false;
    if (ReportLabelClick(screen))
        return true;

    // Making the cell current may scroll it away from under the pointer.
    const CGridCell cell = m_grid.ScreenToData(screen);
    const bool wasCurrent = cell == m_grid.GetCurrentCell();
    if (IsOnDragHandle(point) && StartDrag(m_grid.DataToScreen(m_grid.GetCurrentCell())))
        return false;
    GridMoves flags = GridMove::KeepMark | GridMove::NoExtend;
    flags.setFlag(GridMove::KeepSelection, m_grid.IsCtrlMultiSelect(modifiers));
    flags.setFlag(GridMove::SkipLimits, m_grid.HasState(GridState::PressIgnoresLimits));
    if (m_grid.SetCurrentCell(cell.row, cell.column, flags) == CGridCursor::Refused)
        return false;

    if (m_grid.HasOption(GridOption::RangeSelection) && !m_grid.GetEditValue().flags.testFlag(CellFlag::NoDrag))
        m_grid.SelectionCommandByModifiers(modifiers, m_grid.DataToScreen(cell));
    if (wasCurrent)
        ToggleCheckBox(point);
    return false;
}

bool CGridMouse::ReportLabelClick(CGridCell screen)
{
    if (m_grid.HasOption(GridOption::RowLabelClicks) && screen.column < 0
        && screen.row < m_grid.GetRowAxis().GetScreenCount())
        m_grid.OnHeaderClicked(true, screen.row);
    else if (m_grid.HasOption(GridOption::ColumnLabelClicks) && screen.row < 0
             && screen.column < m_grid.GetColumnAxis().GetScreenCount())
        m_grid.OnHeaderClicked(false, screen.column);
    else
        return false;
    return true;
}

bool CGridMouse::IsOnDragHandle(const QPoint& point) const
{
    if (!m_grid.HasOption(GridOption::DraggableCells) || m_grid.GetEditValue().flags & CellFlag::NoDrag)
        return false;
    const QRect cell =
        m_grid.RedrawCells(CGridInterRect::Of(m_grid.GetCurrentCell()), CGridGeometry::RangeEnd::Included);
    return !cell.isEmpty() && Grown(cell, HandleOutside).contains(point)
           && (m_grid.HasOption(GridOption::DragAnywhere) || !Grown(cell, -HandleInside).contains(point));
}

bool CGridMouse::StartDrag(CGridCell screen)
{
    if (!m_grid.HasOption(GridOption::SystemDrag))
        return m_grid.DragCells(DragStep::Begin, screen);

    auto data = std::make_unique<CQOleDataSource>();
    if (!m_grid.CopySelection(*data, {}))
        return false;
    m_grid.SetState(GridState::OwnDragRunning);
    if (::StartDrag(std::move(data), Qt::CopyAction | Qt::MoveAction | Qt::LinkAction) == Qt::IgnoreAction)
        m_grid.DragCells(DragStep::Cancel, screen);
    m_grid.SetState(GridState::OwnDragRunning, false);
    return true;
}

void CGridMouse::ToggleCheckBox(const QPoint& point)
{
    if (!m_grid.IsEditing() && !m_grid.IsAtPreviousCell())
        m_grid.LoadCurrentCell();
    CCellValue& value = m_grid.GetEditValue();
    const QRect box = m_grid.GetCheckBoxRect(m_grid.GetCellInnerRect(m_grid.DataToScreen(m_grid.GetCurrentCell())));
    if (!value.IsCheckBox() || value.IsReadOnly() || !box.contains(point))
        return;
    m_grid.StartEdit();
    value.ToggleCheck();
    m_grid.InvalidateCell(m_grid.GetCurrentCell());
    // A refused value stays in the open editor.
    static_cast<void>(m_grid.CommitCurrentCell());
}

void CGridMouse::Move(const QPoint& point)
{
    const CGridCell screen = m_grid.CellFromPoint(point);
    if (m_grid.IsDragging()) {
        m_autoScroll.NoteMove(point, [this, point] { Move(point); });
        m_grid.DragCells(DragStep::Move, screen);
    } else if (m_grid.IsExtending()) {
        // Over a header, the selection extends to the first visible item, not to the first item of all.
        m_grid.SelectionCommand(SelectionMode::Extend, {std::max(screen.column, 0), std::max(screen.row, 0)});
    } else if (m_resize.IsRunning()) {
        m_resize.TrackBorderResize(point);
    } else {
        UpdateHoverCursor(point);
    }
}

void CGridMouse::UpdateHoverCursor(const QPoint& point)
{
    if (const auto border = m_resize.HitTestBorder(point))
        m_grid.setCursor((border->axis == Qt::Horizontal) != m_grid.HasOption(GridOption::SwappedAxes)
                             ? Qt::SplitHCursor
                             : Qt::SplitVCursor);
    else
        m_grid.unsetCursor();
}

void CGridMouse::Release(const QPoint& point)
{
    if (m_grid.IsDragging())
        m_grid.DragCells(DragStep::Drop, m_grid.CellFromPoint(point));
    m_grid.FinishSelection();
    m_resize.TrackBorderResize(point);
    m_resize.Stop();
}

void CGridMouse::Cancel()
{
    m_grid.DragCells(DragStep::Cancel, {0, 0});
    m_grid.StopExtending();
    m_resize.Stop();
}

Qt::DropAction CGridMouse::MoveDrag(const QMimeData* data, Qt::KeyboardModifiers modifiers, const QPoint& point)
{
    m_autoScroll.NoteMove(point, [this, held = QPointer<const QMimeData>(data), modifiers, point] {
        m_grid.OnDragMove(held, modifiers, point);
    });
    const Qt::DropAction action = modifiers & Qt::ControlModifier ? Qt::CopyAction : Qt::MoveAction;
    return m_grid.DragCells(DragStep::Move, m_grid.CellFromPoint(point), data, action) ? action : Qt::IgnoreAction;
}

bool CGridMouse::Ask(DragStep step, CGridCell cell, const QMimeData* data, Qt::DropAction action)
{
    return m_grid.OnDragCells(step, m_grid.DataToSource(cell), data, action);
}

void CGridMouse::SetDragging(bool on, CGridCell cell)
{
    m_grid.SetDragCell(cell);
    m_grid.SetDragging(on);
    m_autoScroll.SetPendingOrigin({});
}

bool CGridMouse::DragCells(DragStep step, CGridCell screen, const QMimeData* data, Qt::DropAction action)
{
    const CGridCell cell = m_grid.ScreenToData(screen);
    if (step == DragStep::Begin) {
        m_grid.StopExtending();
        const bool agrees = Ask(step, cell, data, action);
        SetDragging(agrees, cell);
        if (!agrees)
            Ask(DragStep::Cancel, cell, data, action);
        return agrees;
    }
    if (!m_grid.IsDragging())
        return false;
    if (step == DragStep::Move)
        return DragOver(cell, data, action);

    SetDragging(false);
    if (step == DragStep::Cancel || !m_grid.HasCell(cell)) {
        Ask(DragStep::Cancel, cell, data, action);
        return step == DragStep::Cancel;
    }
    const bool isTaken = Ask(step, cell, data, action);
    if (isTaken)
        m_grid.SetCurrentCell(cell.row, cell.column);
    return isTaken;
}

bool CGridMouse::DragOver(CGridCell cell, const QMimeData* data, Qt::DropAction action)
{
    if (cell == m_grid.GetMarkCell() && m_grid.HasCell(cell))
        return true;
    const bool agrees = m_grid.HasCell(cell) && Ask(DragStep::Move, cell, data, action);
    using Reveal = ZentaGrid::CDistances::Reveal;
    CGridCell origin;
    const bool scrolls = agrees && m_grid.GetOriginToShow(cell, origin, Reveal::WithNext | Reveal::EvenIfFirst)
                         && origin != m_grid.GetShownOrigin();
    m_autoScroll.SetPendingOrigin(scrolls ? std::optional(origin) : std::nullopt);
    m_grid.SetDragCell(agrees ? cell : CGridCell());
    return agrees;
}
