#pragma once

#include "paint/painter/QmPainter.h"

class CFontElement;

// An edge is the first pixel beyond the rectangle, unlike QRect::right.
inline int RectRightEdge(const QRect& rect)
{
    return rect.left() + rect.width();
}
inline void RectSetRightEdge(QRect& rect, int edge)
{
    rect.setWidth(edge - rect.left());
}

// Draws the line under or through a text that was drawn with the same arguments. It does nothing unless the element,
// which may be null, has a font from a report definition.
void DrawCellFormatLine(QmPainter& painter, const CFontElement* element, const QString& text, const QRect& rect,
    DrawTextFlags flags);

enum class EllipsisFlag { WithDots = 1, Pushed = 2 };
Q_DECLARE_FLAGS(EllipsisFlags, EllipsisFlag)
Q_DECLARE_OPERATORS_FOR_FLAGS(EllipsisFlags)

void DrawEllipsisButton(QmPainter& painter, const QRect& rect, EllipsisFlags flags);
