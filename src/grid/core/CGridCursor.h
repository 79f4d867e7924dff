#pragma once

#include "grid/cells/CCellValue.h"
#include "grid/core/CGridView.h"
#include "grid/selection/CGridMoveRequest.h"
#include "grid/selection/CSelectionRects.h"

class CStatusBarHolder;

// Options for SetCurrentCell.
enum class GridMove : unsigned {
    // Leaves the frame around the current cell on the screen during the move, in place of taking it away first.
    KeepMark = 0x1,
    // The cell is taken as given: negative indexes aren't replaced, and it isn't held to the grid's limits.
    AsGiven = 0x2,
    MakeVisible = 0x4,
    // The grid doesn't scroll, even with GridState::KeepCurrentInView.
    NoScroll = 0x8,
    PageWise = 0x10,
    // A selection that is being extended doesn't follow the move.
    NoExtend = 0x20,
    // The selection stays, even when the new cell lies outside it.
    KeepSelection = 0x200,
    SkipCanSelect = 0x100,
    SkipLimits = 0x400,

    // Use this to visit a cell and come back without the user noticing.
    Unseen = KeepMark | AsGiven | NoScroll | NoExtend | SkipCanSelect | KeepSelection,
};
Q_DECLARE_FLAGS(GridMoves, GridMove)
Q_DECLARE_OPERATORS_FOR_FLAGS(GridMoves)

enum class GridRefresh : unsigned {
    Columns = 0x1,
    Rows = 0x2,
    KeepCurrent = 0x100,
    ReloadCurrent = 0x80,
};
Q_DECLARE_FLAGS(GridRefreshes, GridRefresh)
Q_DECLARE_OPERATORS_FOR_FLAGS(GridRefreshes)

// The layer of a grid that reads cells and knows which cell is current and which are selected. The grid keeps only the
// current cell; it asks the derived class for all others. GUI thread, except that a grid that prints reads its cells on
// the thread that lays out pages.
class CGridCursor : public CGridView
{
    Q_OBJECT
public:
    enum class SelectionMode { Start = 0, Add = 1, Single = 2, Extend = 3, Finish = 4, Cancel = 5, Resume = 8 };
    // SetCurrentCell returns this when it refuses the move. Otherwise it returns the GridAxes that scrolled.
    static constexpr int Refused = 4;

    // A derived class supplies and stores its cells here, by source indexes. False means that there is no such cell, or
    // that the value can't be stored.
    virtual bool GetCellValue(CCellValue& value, int row, int column, CellParts parts) = 0;
    [[nodiscard]] virtual bool StoreCellValue(const CCellValue& /*value*/, int /*row*/, int /*column*/)
    {
        return false;
    }
    // The grid reads and writes through these two, so that an intermediate class can add something to every cell.
    virtual bool ReadCellValue(CCellValue& value, int row, int column, CellParts parts)
    {
        return GetCellValue(value, row, column, parts);
    }
    [[nodiscard]] virtual bool WriteCellValue(const CCellValue& value, int row, int column)
    {
        return StoreCellValue(value, row, column);
    }
    bool ReadCell(CCellValue& value, CGridCell cell, CellParts parts);
    bool ReadCellInCurrentRow(CCellValue& value, int sourceColumn, CellParts parts);
    [[nodiscard]] bool WriteCurrentRowValue(const CCellValue& value, int sourceColumn);
    // Returns the cell's info text, or its text when it has no info text.
    virtual QCString GetCellText(int row, int column);
    // Clears the parts and gives the value the grid's font.
    void ResetValueLook(CCellValue& value, CellParts parts) const;

    CGridCell GetCurrentCell() const { return m_current; }
    CGridCell GetCurrentSource() const { return DataToSource(m_current); }
    // A negative row or column keeps the current one. An open edit is committed before the cell is left.
    virtual int SetCurrentCell(int row, int column, GridMoves flags = {});
    virtual bool GotoCell(CGridCell source);
    // Only renumbers the current cell, as after rows were put in before it: nothing is tested, loaded or selected.
    void ShiftCurrentCell(int columns, int rows);
    // This version also accepts ToCurrent, which scrolls to the current cell.
    void ScrollTo(int column, int row, bool clampCurrent = true) override;
    // Returns false when the move was refused.
    bool MoveCurrentCell(const CGridMoveRequest& request);
    bool MoveLeft(bool extend = false) { return MoveCurrentCell({-1, 0, extend}); }
    bool MoveRight(bool extend = false) { return MoveCurrentCell({1, 0, extend}); }
    bool MoveUp(bool extend = false) { return MoveCurrentCell({0, -1, extend}); }
    bool MoveDown(bool extend = false) { return MoveCurrentCell({0, 1, extend}); }
    bool MovePageUp(bool extend = false) { return MoveCurrentCell({0, CGridMoveRequest::PageBack, extend}); }
    bool MovePageDown(bool extend = false) { return MoveCurrentCell({0, CGridMoveRequest::PageForward, extend}); }
    bool MoveToFirstColumn(bool extend = false) { return MoveCurrentCell({CGridMoveRequest::ToFirst, 0, extend}); }
    bool MoveToLastColumn(bool extend = false) { return MoveCurrentCell({CGridMoveRequest::ToLast, 0, extend}); }
    bool MoveToFirstRow(bool extend = false) { return MoveCurrentCell({0, CGridMoveRequest::ToFirst, extend}); }
    bool MoveToLastRow(bool extend = false) { return MoveCurrentCell({0, CGridMoveRequest::ToLast, extend}); }
    bool MoveToFirstCell(bool extend = false)
    {
        return MoveCurrentCell({CGridMoveRequest::ToFirst, CGridMoveRequest::ToFirst, extend});
    }
    bool MoveToLastCell(bool extend = false)
    {
        return MoveCurrentCell({CGridMoveRequest::ToLast, CGridMoveRequest::ToLast, extend});
    }
    virtual void MoveAfterEnter();
    // Makes the first row current and keeps the column.
    virtual void ResetCursor();
    // A derived class calls this after its number of rows or columns has changed.
    void RefreshAfterCountChange(GridRefreshes flags = GridRefresh::Columns | GridRefresh::Rows);

    // The edit value is the current cell, with any changes of a running edit. The loaded copy is that cell as it was
    // loaded; it is kept only with the option KeepLoadedCopy.
    CCellValue& GetEditValue() { return m_editValue; }
    const CCellValue& GetEditValue() const { return m_editValue; }
    const CCellValue& GetLoadedCopy() const { return m_loadedCopy; }
    void LoadCurrentCell();
    // True when the edit value was loaded from the cell that is current now.
    bool IsAtPreviousCell() const { return m_previous == m_current; }
    void ForgetPreviousCell() { m_previous = {}; }

    // The mark is the frame around the current cell. These calls nest, and losing the focus hides the mark too.
    virtual void HideCellMark();
    virtual void ShowCellMark();
    bool IsMarkVisible() const { return m_markHidden <= 0 && !m_isMarkSuspended; }
    // True when only the lack of focus would hide the mark, and the option MarkWithoutFocus shows it all the same.
    bool IsMarkSuspendedVisible() const
    {
        return HasOption(GridOption::MarkWithoutFocus) && m_markHidden <= 0 && m_isMarkSuspended;
    }
    // True while a drag of cells is armed or runs.
    bool IsDragging() const { return m_isDragging; }
    // Returns the cell under the drag while cells are dragged, and otherwise the current cell.
    CGridCell GetMarkCell() const { return IsDragging() ? m_dragCell : m_current; }
    // Sets by how many cells the mark reaches beyond its own cell on each side; GridIndex::ToEnd reaches the edge.
    void SetMarkSpan(const CGridInterRect& span) { m_markSpan = span; }
    CGridInterRect GetMarkRange() const;

    const ZentaGrid::CSelectionRects& GetSelection() const { return m_selection; }
    bool IsCellSelected(int row, int column) const;
    bool IsScreenCellSelected(CGridCell screen) const;
    // True while the last rectangle follows the mouse or the current cell.
    bool IsExtending() const { return m_isExtending; }
    // Changes the selection as the mode says. Returns false when the mode doesn't apply at the moment.
    bool SelectionCommand(SelectionMode mode, CGridCell screen)
    {
        return SelectionCommandAtData(mode, ScreenToData(screen));
    }
    bool SelectionCommandAtData(SelectionMode mode, CGridCell cell);
    // Starts a new selection at the cell, or adds a rectangle to the selection when Control is down.
    bool SelectionCommandByModifiers(Qt::KeyboardModifiers modifiers, CGridCell screen);
    void FinishSelection() { SelectionCommandAtData(SelectionMode::Finish, {}); }
    void EndRangeSelection();
    void AddSelectionRect(const CGridInterRect& rect, SelectionMode mode = SelectionMode::Start);
    // Replaces the rectangle at the index, or adds a rectangle when there is none at that index.
    void SetSelectionRect(int index, const CGridInterRect& rect, SelectionMode added,
        SelectionMode removed = SelectionMode::Extend);
    void RemoveSelectionRect(int index, SelectionMode mode = SelectionMode::Finish);
    void ClearSelectionRects();
    void SelectCurrentCell();
    void SelectAllCells() { SelectOnly(GetAllCells()); }
    // These select the whole columns, or the whole rows, of the selection's first rectangle.
    void SelectColumns();
    void SelectRows();
    // No row is current afterwards.
    void ClearSelectionAndRow();
    // `on` lets Shift and the mouse select ranges; `controlAdds` lets Control add further ranges.
    virtual void SetRangeSelection(bool on, bool controlAdds);

    // These visit the rectangles from the newest to the oldest, and stop when the function returns false.
    bool ForEachSelectedRow(const std::function<bool(int)>& visit) const;
    bool ForEachSelectedCellData(const std::function<bool(CGridCell)>& visit) const;
    bool ForEachSelectedCellSource(const std::function<bool(CGridCell)>& visit) const;

protected:
    using CGridView::CGridView;

    virtual bool CanSelectCell(int /*row*/, int /*column*/) { return true; }
    // Loads the new current cell, given by source indexes, into the edit value.
    virtual bool OnCurrentCellChanged(int row, int column, CellParts parts)
    {
        return ReadCellValue(m_editValue, row, column, parts);
    }
    virtual void OnAfterMove(int /*row*/, int /*column*/) {}
    virtual void OnSelectionChanged(const CGridInterRect& /*rect*/, bool /*added*/, SelectionMode) {}
    virtual void OnCountsChanged() {}
    virtual CStatusBarHolder* GetStatusLine() { return nullptr; }

    void OnScrolled(bool clampCurrent) override;
    void SetMarkSuspended(bool suspended);
    void InvalidateMark();
    void SetDragCell(CGridCell cell);
    void SetDragging(bool on);
    // Stops extending and keeps the selection as it is now.
    void StopExtending() { m_isExtending = false; }

private:
    bool CompleteTarget(CGridCell& cell, GridMoves flags) const;
    GridAxes Reveal(CGridCell cell, GridMoves flags);
    void AnnounceCurrentCell();
    void NoteLoaded();
    void ShowInfoInStatusLine();
    void StartSelection(SelectionMode mode, CGridCell cell);
    bool ExtendSelection(CGridCell cell);
    void SelectOnly(const CGridInterRect& rect);
    void PrepareExtension(bool extend);

    CGridCell m_current{0, 0};
    // The cell that the edit value was loaded from.
    CGridCell m_previous;
    CCellValue m_editValue;
    CCellValue m_loadedCopy;

    int m_markHidden = 0;
    bool m_isMarkSuspended = true;
    CGridInterRect m_markSpan{0, 0, 0, 0};
    CGridCell m_dragCell;
    bool m_isDragging = false;

    ZentaGrid::CSelectionRects m_selection;
    // The newest rectangle before it is normalised: it runs from the cell where it began to the corner that moves.
    std::optional<CGridInterRect> m_anchor;
    bool m_isExtending = false;
    bool m_isRefreshing = false;
};

// Hides the mark of a grid for its lifetime.
class CGridMarkGuard
{
public:
    explicit CGridMarkGuard(CGridCursor& grid) : m_grid(grid) { m_grid.HideCellMark(); }
    ~CGridMarkGuard() { m_grid.ShowCellMark(); }
    Q_DISABLE_COPY(CGridMarkGuard)

private:
    CGridCursor& m_grid;
};
