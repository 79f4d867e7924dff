#pragma once

#include "grid/axes/GridIndexes.h"

#include <QPoint>

#include <optional>

class CGridGeometry;

// Dragging the border between two headers, which sizes the column or row before it. It
// borrows the grid.
class CGridBorderResize
{
public:
    struct Border
    {
        // Horizontal for the border behind a column.
        Qt::Orientation axis;
        // Of the item before it, which may be the header.
        int index;
    };

    explicit CGridBorderResize(CGridGeometry& grid) : m_grid(grid) {}

    // The border within five pixels that may be dragged.
    std::optional<Border> HitTestBorder(const QPoint& point) const;
    bool StartBorderResize(const QPoint& point);
    // False when nothing changed.
    bool TrackBorderResize(const QPoint& point);
    void Stop() { m_border.reset(); }
    bool IsRunning() const { return m_border.has_value(); }

private:
    int GetOffset(const QPoint& point) const;

    CGridGeometry& m_grid;
    std::optional<Border> m_border;
    // From the border to where it was taken.
    int m_grip = 0;
};
