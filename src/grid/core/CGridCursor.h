#pragma once

#include "grid/cells/CCellValue.h"
#include "grid/core/CGridView.h"
#include "grid/selection/CGridMoveRequest.h"
#include "grid/selection/CSelectionRects.h"

class CStatusBarHolder;

enum class GridMove : unsigned {
    // The mark isn't hidden and shown around the move.
    KeepMark = 0x1,
    // The cell is neither completed, clamped nor tested.
    AsGiven = 0x2,
    MakeVisible = 0x4,
    // Also when the grid keeps its current cell in view.
    NoScroll = 0x8,
    PageWise = 0x10,
    // A selection that is growing doesn't follow.
    NoExtend = 0x20,
    // A cell outside the selection doesn't replace it.
    KeepSelection = 0x200,
    SkipCanSelect = 0x100,
    SkipLimits = 0x400,

    // For going to a cell and back behind the user's back.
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

// The layer of a grid that reads cells and knows which one is current and which are selected.
// The grid holds no cell but the current one: a derived class is their source. GUI thread,
// but for reading cells.
class CGridCursor : public CGridView
{
    Q_OBJECT
public:
    enum class SelectionMode { Start = 0, Add = 1, Single = 2, Extend = 3, Finish = 4, Cancel = 5, Resume = 8 };
    // What SetCurrentCell answers in place of the axes that scrolled.
    static constexpr int Refused = 4;

    // Source indexes. False when there is no such cell, or when it can't be stored.
    virtual bool GetCellValue(CCellValue& value, int row, int column, CellParts parts) = 0;
    virtual bool StoreCellValue(const CCellValue& /*value*/, int /*row*/, int /*column*/) { return false; }
    // What the grid itself calls, so that a class in between can add to every cell.
    virtual bool ReadCellValue(CCellValue& value, int row, int column, CellParts parts) { return GetCellValue(value, row, column, parts); }
    virtual bool WriteCellValue(const CCellValue& value, int row, int column) { return StoreCellValue(value, row, column); }
    bool ReadCell(CCellValue& value, CGridCell cell, CellParts parts);
    bool ReadCellInCurrentRow(CCellValue& value, int sourceColumn, CellParts parts);
    bool WriteCurrentRowValue(const CCellValue& value, int sourceColumn);
    // The info text, else the text.
    virtual QCString GetCellText(int row, int column);
    // Clears the parts and gives the value the grid's font.
    void ResetValueLook(CCellValue& value, CellParts parts) const;

    CGridCell GetCurrentCell() const { return m_current; }
    CGridCell GetCurrentSource() const { return DataToSource(m_current); }
    // A negative row or column stays as it is. An open edit is committed first.
    virtual int SetCurrentCell(int row, int column, GridMoves flags = {});
    virtual bool GotoCell(CGridCell source);
    // Only renumbers the current cell, as after rows were put in before it: nothing is tested, loaded or selected.
    void ShiftCurrentCell(int columns, int rows);
    // Also knows ToCurrent.
    void ScrollTo(int column, int row, bool clampCurrent = true) override;
    // False when the move was refused.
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
    bool MoveToFirstCell(bool extend = false) { return MoveCurrentCell({CGridMoveRequest::ToFirst, CGridMoveRequest::ToFirst, extend}); }
    bool MoveToLastCell(bool extend = false) { return MoveCurrentCell({CGridMoveRequest::ToLast, CGridMoveRequest::ToLast, extend}); }
    virtual void MoveAfterEnter();
    // To the first row.
    virtual void ResetCursor();
    // For the source to call when its counts changed.
    void RefreshAfterCountChange(GridRefreshes flags = GridRefresh::Columns | GridRefresh::Rows);

    // The current cell as it was loaded and is being edited; and as it was loaded, with the
    // option KeepLoadedCopy.
    CCellValue& GetEditValue() { return m_editValue; }
    const CCellValue& GetEditValue() const { return m_editValue; }
    const CCellValue& GetLoadedCopy() const { return m_loadedCopy; }
    void LoadCurrentCell();
    // Whether the edit value is that of the current cell.
    bool IsAtPreviousCell() const { return m_previous == m_current; }
    void ForgetPreviousCell() { m_previous = {}; }

    // The calls nest. The mark is hidden besides while the grid has no focus.
    virtual void HideCellMark();
    virtual void ShowCellMark();
    bool IsMarkVisible() const { return m_markHidden <= 0 && !m_isMarkSuspended; }
    // Hidden only for lack of focus, in a grid that shows it all the same.
    bool IsMarkSuspendedVisible() const { return HasOption(GridOption::MarkWithoutFocus) && m_markHidden <= 0 && m_isMarkSuspended; }
    // True while a drag of cells is armed or runs.
    bool IsDragging() const { return m_isDragging; }
    // The current cell, or the one under a drag.
    CGridCell GetMarkCell() const { return IsDragging() ? m_dragCell : m_current; }
    // How far the mark reaches beyond its cell on each side; GridIndex::ToEnd for all the way.
    void SetMarkSpan(const CGridInterRect& span) { m_markSpan = span; }
    CGridInterRect GetMarkRange() const;

    const ZentaGrid::CSelectionRects& GetSelection() const { return m_selection; }
    bool IsCellSelected(int row, int column) const;
    bool IsScreenCellSelected(CGridCell screen) const;
    // True while the last rectangle follows the mouse or the current cell.
    bool IsExtending() const { return m_isExtending; }
    // False when the mode doesn't apply now.
    bool SelectionCommand(SelectionMode mode, CGridCell screen) { return SelectionCommandAtData(mode, ScreenToData(screen)); }
    bool SelectionCommandAtData(SelectionMode mode, CGridCell cell);
    // Starts a selection at the cell; with Control it adds one.
    bool SelectionCommandByModifiers(Qt::KeyboardModifiers modifiers, CGridCell screen);
    void FinishSelection() { SelectionCommandAtData(SelectionMode::Finish, {}); }
    void EndRangeSelection();
    void AddSelectionRect(const CGridInterRect& rect, SelectionMode mode = SelectionMode::Start);
    // Behind the last one it adds.
    void SetSelectionRect(int index, const CGridInterRect& rect, SelectionMode added, SelectionMode removed = SelectionMode::Extend);
    void RemoveSelectionRect(int index, SelectionMode mode = SelectionMode::Finish);
    void ClearSelectionRects();
    void SelectCurrentCell();
    void SelectAllCells() { SelectOnly(GetAllCells()); }
    // Those of the first rectangle, whole.
    void SelectColumns();
    void SelectRows();
    // No row is current afterwards.
    void ClearSelectionAndRow();
    // Whether Shift selects ranges and Control adds to them.
    virtual void SetRangeSelection(bool on, bool controlAdds);

    // From the last rectangle to the first, until the function answers false.
    bool ForEachSelectedRow(const std::function<bool(int)>& visit) const;
    bool ForEachSelectedCellData(const std::function<bool(CGridCell)>& visit) const;
    bool ForEachSelectedCellSource(const std::function<bool(CGridCell)>& visit) const;

protected:
    using CGridView::CGridView;

    virtual bool CanSelectCell(int /*row*/, int /*column*/) { return true; }
    // Source indexes; loads the edit value.
    virtual bool OnCurrentCellChanged(int row, int column, CellParts parts) { return ReadCellValue(m_editValue, row, column, parts); }
    virtual void OnAfterMove(int /*row*/, int /*column*/) {}
    virtual void OnSelectionChanged(const CGridInterRect& /*rect*/, bool /*added*/, SelectionMode) {}
    virtual void OnCountsChanged() {}
    virtual CStatusBarHolder* GetStatusLine() { return nullptr; }

    void OnScrolled(bool clampCurrent) override;
    void SetMarkSuspended(bool suspended);
    void InvalidateMark();
    void SetDragCell(CGridCell cell);
    void SetDragging(bool on);
    // Leaves the selection as it has become.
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
    // From the cell where the last rectangle began to its other corner.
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
