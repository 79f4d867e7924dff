#pragma once

#include "grid/axes/GridIndexes.h"

#include <QPoint>

#include <optional>

class CGridGeometry;

// Lets the user resize a column or row by dragging the border behind its header. It borrows the grid.
class CGridBorderResize
{
public:
    struct Border
    {
        // The axis is Qt::Horizontal for the border behind a column.
        Qt::Orientation axis;
        // The data index of the item before the border, which may be the header.
        int index;
    };

    explicit CGridBorderResize(CGridGeometry& grid) : m_grid(grid) {}

    // Returns the border that can be dragged within five pixels of the point, if there is one.
    std::optional<Border> HitTestBorder(const QPoint& point) const;
    bool StartBorderResize(const QPoint& point);
    // Resizes the item to follow the pointer. Returns false when its size didn't change.
    bool TrackBorderResize(const QPoint& point);
    void Stop() { m_border.reset(); }
    bool IsRunning() const { return m_border.has_value(); }

private:
    int GetOffset(const QPoint& point) const;

    CGridGeometry& m_grid;
    std::optional<Border> m_border;
    // The distance in pixels from the border to the point where the user grabbed it.
    int m_grip = 0;
};
