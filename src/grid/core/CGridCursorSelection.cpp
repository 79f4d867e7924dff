#include "grid/core/CGridCursor.h"

bool CGridCursor::IsCellSelected(int row, int column) const
{
    return std::any_of(m_selection.begin(), m_selection.end(), [=](const CGridInterRect& rect) {
        return rect.Contains({column, row});
    });
}

bool CGridCursor::IsScreenCellSelected(CGridCell screen) const
{
    const CGridCell cell = ScreenToData(screen);
    return IsCellSelected(cell.row, cell.column);
}

bool CGridCursor::SelectionCommandByModifiers(Qt::KeyboardModifiers modifiers, CGridCell screen)
{
    return SelectionCommand(modifiers & Qt::ControlModifier ? SelectionMode::Add : SelectionMode::Start, screen);
}

bool CGridCursor::SelectionCommandAtData(SelectionMode mode, CGridCell cell)
{
    const bool isExtending = IsExtending();
    switch (mode) {
    case SelectionMode::Add:
        if (!HasOption(GridOption::RangeSelection))
            return false;
        [[fallthrough]];
    case SelectionMode::Start: StartSelection(mode, cell); return true;
    case SelectionMode::Single:
        if (isExtending)
            return ExtendSelection(cell);
        StartSelection(mode, cell);
        return true;
    case SelectionMode::Extend: return ExtendSelection(cell);
    case SelectionMode::Finish:
        m_isExtending = false;
        if (isExtending && m_anchor && !m_selection.empty())
            SetSelectionRect(static_cast<int>(m_selection.size()) - 1, *m_anchor, SelectionMode::Finish);
        return true;
    case SelectionMode::Cancel: EndRangeSelection(); return true;
    case SelectionMode::Resume:
        SetDragging(false);
        m_isExtending = true;
        return true;
    }
    return false;
}

void CGridCursor::StartSelection(SelectionMode mode, CGridCell cell)
{
    if (mode != SelectionMode::Add || !HasOption(GridOption::CtrlAddsSelection))
        ClearSelectionRects();
    cell = {std::min(cell.column, GetColumnCount() - 1), std::min(cell.row, GetRowCount() - 1)};
    if (cell.column < 0 || cell.row < 0)
        return;
    SetDragging(false);
    m_isExtending = mode != SelectionMode::Single;
    m_anchor = CGridInterRect::Of(cell);
    AddSelectionRect(*m_anchor);
}

bool CGridCursor::ExtendSelection(CGridCell cell)
{
    if (!HasOption(GridOption::RangeSelection) || !IsExtending())
        return false;
    const CGridInterRect all = GetAllCells();
    if (!m_anchor || m_selection.empty() || all.IsEmpty())
        return true;
    const CGridCell corner{std::clamp(cell.column, 0, all.right), std::clamp(cell.row, 0, all.bottom)};
    if (corner != m_anchor->BottomRight()) {
        m_anchor = CGridInterRect::Between(m_anchor->TopLeft(), corner);
        SetSelectionRect(static_cast<int>(m_selection.size()) - 1, *m_anchor, SelectionMode::Extend);
    }
    return true;
}

void CGridCursor::EndRangeSelection()
{
    if (!IsExtending())
        return;
    m_anchor.reset();
    ClearSelectionRects();
    m_isExtending = false;
}

void CGridCursor::AddSelectionRect(const CGridInterRect& rect, SelectionMode mode)
{
    m_selection.push_back(rect.Normalized());
    InvalidateRange(rect.Normalized());
    OnSelectionChanged(rect.Normalized(), true, mode);
}

void CGridCursor::SetSelectionRect(int index, const CGridInterRect& rect, SelectionMode added, SelectionMode removed)
{
    if (index < 0 || index >= static_cast<int>(m_selection.size())) {
        AddSelectionRect(rect, added);
        return;
    }
    const CGridInterRect former = std::exchange(m_selection[index], rect.Normalized());
    InvalidateRangeDiff(former, rect.Normalized());
    OnSelectionChanged(former, false, removed);
    OnSelectionChanged(rect.Normalized(), true, added);
}

void CGridCursor::RemoveSelectionRect(int index, SelectionMode mode)
{
    if (index < 0 || index >= static_cast<int>(m_selection.size()))
        return;
    const CGridInterRect rect = m_selection[index];
    m_selection.erase(m_selection.begin() + index);
    InvalidateRange(rect);
    OnSelectionChanged(rect, false, mode);
}

void CGridCursor::ClearSelectionRects()
{
    for (const CGridInterRect& rect : std::exchange(m_selection, {})) {
        InvalidateRange(rect);
        OnSelectionChanged(rect, false, SelectionMode::Finish);
    }
}

void CGridCursor::SelectCurrentCell()
{
    ClearSelectionRects();
    if (!HasCell(m_current))
        return;
    m_anchor = CGridInterRect::Of(m_current);
    AddSelectionRect(*m_anchor, SelectionMode::Single);
}

void CGridCursor::SelectOnly(const CGridInterRect& rect)
{
    ClearSelectionRects();
    if (rect.IsEmpty())
        return;
    m_anchor = rect;
    AddSelectionRect(rect, SelectionMode::Finish);
}

void CGridCursor::SelectColumns()
{
    const CGridInterRect first = m_selection.empty() ? CGridInterRect::Of({0, 0}) : m_selection.front();
    SelectOnly(GetAllCells().Intersected({first.left, 0, first.right, GridIndex::Last}));
}

void CGridCursor::SelectRows()
{
    const CGridInterRect first = m_selection.empty() ? CGridInterRect::Of({0, 0}) : m_selection.front();
    SelectOnly(GetAllCells().Intersected({0, first.top, GridIndex::Last, first.bottom}));
}

void CGridCursor::ClearSelectionAndRow()
{
    InvalidateMark();
    m_current.row = -1;
    ClearSelectionRects();
}

void CGridCursor::SetRangeSelection(bool on, bool controlAdds)
{
    SetOption(GridOption::RangeSelection, on);
    SetOption(GridOption::CtrlAddsSelection, controlAdds);
    if (!on)
        ClearSelectionRects();
}

bool CGridCursor::ForEachSelectedRow(const std::function<bool(int)>& visit) const
{
    // The loop runs over a copy, because the function may change the selection.
    const ZentaGrid::CSelectionRects rects(m_selection.rbegin(), m_selection.rend());
    for (const CGridInterRect& rect : rects) {
        for (int row = rect.top; row <= std::min(rect.bottom, GetRowCount() - 1); ++row) {
            if (!visit(row))
                return false;
        }
    }
    return true;
}

bool CGridCursor::ForEachSelectedCellData(const std::function<bool(CGridCell)>& visit) const
{
    const ZentaGrid::CSelectionRects rects(m_selection.rbegin(), m_selection.rend());
    for (const CGridInterRect& selected : rects) {
        const CGridInterRect rect = selected.Intersected(GetAllCells());
        for (int row = rect.top; row <= rect.bottom; ++row) {
            for (int column = rect.left; column <= rect.right; ++column) {
                if (!visit({column, row}))
                    return false;
            }
        }
    }
    return true;
}

bool CGridCursor::ForEachSelectedCellSource(const std::function<bool(CGridCell)>& visit) const
{
    return ForEachSelectedCellData([&](CGridCell cell) { return visit(DataToSource(cell)); });
}
