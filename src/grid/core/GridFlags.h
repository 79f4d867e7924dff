#pragma once

#include <QFlags>

enum class GridOption : unsigned {
    // TryEndEdit commits an open edit; without this option it leaves the edit alone.
    EndEditOnRequest = 0x1,
    MarkWithoutFocus = 0x2,
    RangeSelection = 0x4,
    DraggableCells = 0x8,
    // A drag can start anywhere in the current cell, not only at its border.
    DragAnywhere = 0x80,
    SystemDrag = 0x200,
    // Rows run from left to right, columns from top to bottom.
    SwappedAxes = 0x4000,
    EnterMovesDown = 0x8000,
    RowLabelClicks = 0x10000,
    ColumnLabelClicks = 0x20000,
    KeepLoadedCopy = 0x40000,
    ThinMarkWithoutFocus = 0x100000,
    DashedMarkWithoutFocus = 0x400000,
    // This flag is for the derived class; the grid doesn't read it.
    Extra = 0x800000,
    CtrlAddsSelection = 0x1000000,
    AcceptDrops = 0x2000000,
    // New sizes and fixed counts are only stored, and the owner has to recalculate. Grids that print keep this set.
    RedrawSuspended = 0x4000000,
    NoGridLines = 0x8000000,
    NoScrollPastEnd = 0x10000000,
    // Frames are painted after all cells, also those of spans that begin out of sight.
    FramesAfterCells = 0x20000000,
    ColumnsDontScroll = 0x40000000,
    RowsDontScroll = 0x80000000,
};
Q_DECLARE_FLAGS(GridOptions, GridOption)
Q_DECLARE_OPERATORS_FOR_FLAGS(GridOptions)

enum class GridState : unsigned {
    CommitOnFocusLoss = 0x1,
    PressKeepsEdit = 0x20,
    ReadingLayout = 0x40,
    PressIgnoresLimits = 0x200,
    IgnoreSavedLayout = 0x400,
    // The grid is laid out for paper: it touches nothing of its widget, on whatever thread.
    Printing = 0x800,
    InfoInStatusLine = 0x1000,
    LayoutChanged = 0x2000,
    Initialized = 0x20000,
    FixedMargins = 0x400000,
    // A text that names an item of a list stays as it was typed.
    KeepTypedText = 0x800000,
    // A paste may run past the last row.
    UnboundedRows = 0x2000000,
    // A paste repeats itself over a larger selection.
    TilePaste = 0x4000000,
    OwnDragRunning = 0x10000000,
    KeepCurrentInView = 0x20000000,
    ScrollUpdatePending = 0x80000000,
};
Q_DECLARE_FLAGS(GridStates, GridState)
Q_DECLARE_OPERATORS_FOR_FLAGS(GridStates)

enum class GridPrintFlag : unsigned {
    // The table reaches to the edge of its area: no further column or row is painted.
    CloseAtRight = 0x1,
    CloseAtBottom = 0x2,
    NoContents = 0x4,
    BlackLines = 0x8,
    // A last column or row that fits in part is printed.
    RightPageCell = 0x10,
    BottomPageCell = 0x20,
};
Q_DECLARE_FLAGS(GridPrintFlags, GridPrintFlag)
Q_DECLARE_OPERATORS_FOR_FLAGS(GridPrintFlags)

enum class GridAxis { Rows = 1, Columns = 2, Both = 3 };
Q_DECLARE_FLAGS(GridAxes, GridAxis)
Q_DECLARE_OPERATORS_FOR_FLAGS(GridAxes)
