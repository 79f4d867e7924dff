#pragma once

#include "grid/cells/CCellValue.h"

// Draws the text of one cell with the painter's font and pen. It borrows painter and value.
class CCellTextPainter
{
public:
    // The margins are those that the grid gives every cell.
    CCellTextPainter(QmPainter& painter, const CCellValue& value, const QRect& cell, const QSize& margins);

    void Draw() const;

private:
    void DrawLaidOut() const;
    void DrawAtOrigin() const;
    int GetDecimalOffset() const;

    QmPainter& m_painter;
    const CCellValue& m_value;
    // The cell's rectangle without the value's own margins.
    QRect m_rect;
    QSize m_margins;
};
