#pragma once

#include "grid/core/CGridBasic.h"
#include "grid/input/CGridBorderResize.h"
#include "grid/scrolling/CGridAutoScroll.h"

// Handles the mouse for a grid, from the press to the release: it moves the current cell, selects, ticks check boxes,
// resizes columns and rows, and drags cells. The grid owns it.
class CGridMouse
{
public:
    explicit CGridMouse(CGridBasic& grid) : m_grid(grid), m_resize(grid), m_autoScroll(grid) {}

    bool StartBorderResize(const QPoint& point) { return m_resize.StartBorderResize(point); }
    // Returns true when the press was reported as a click on a row or column header.
    bool Press(const QPoint& point, Qt::KeyboardModifiers modifiers);
    void Move(const QPoint& point);
    void Release(const QPoint& point);
    // Ends what the mouse is doing. Sizes and the selection stay as they are now.
    void Cancel();

    bool DragCells(CGridBasic::DragStep step, CGridCell screen, const QMimeData* data, Qt::DropAction action);
    Qt::DropAction MoveDrag(const QMimeData* data, Qt::KeyboardModifiers modifiers, const QPoint& point);

private:
    bool ReportLabelClick(CGridCell screen);
    bool IsOnDragHandle(const QPoint& point) const;
    bool StartDrag(CGridCell screen);
    void ToggleCheckBox(const QPoint& point);
    void UpdateHoverCursor(const QPoint& point);
    bool Ask(CGridBasic::DragStep step, CGridCell cell, const QMimeData* data, Qt::DropAction action);
    bool DragOver(CGridCell cell, const QMimeData* data, Qt::DropAction action);
    void SetDragging(bool on, CGridCell cell = {});

    CGridBasic& m_grid;
    CGridBorderResize m_resize;
    CGridAutoScroll m_autoScroll;
};
