#pragma once

#include "grid/core/CGridBasic.h"
#include "grid/input/CGridBorderResize.h"
#include "grid/scrolling/CGridAutoScroll.h"

// What the pointer does to a grid, from the press to the release: it moves the current cell,
// selects, checks boxes, sizes columns and rows, and drags cells. The grid owns it.
class CGridMouse
{
public:
    explicit CGridMouse(CGridBasic& grid) : m_grid(grid), m_resize(grid), m_autoScroll(grid) {}

    bool StartBorderResize(const QPoint& point) { return m_resize.StartBorderResize(point); }
    // True when it was a click on a label.
    bool Press(const QPoint& point, Qt::KeyboardModifiers modifiers);
    void Move(const QPoint& point);
    void Release(const QPoint& point);
    // Leaves sizes and selection as they have become.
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
