#pragma once

#include "paint/painter/QmPainter.h"

class CFontElement;

// The edge behind the last pixel.
inline int RectRightEdge(const QRect& rect) { return rect.left() + rect.width(); }
inline int RectBottomEdge(const QRect& rect) { return rect.top() + rect.height(); }
inline void RectSetRightEdge(QRect& rect, int edge) { rect.setWidth(edge - rect.left()); }
inline void RectSetBottomEdge(QRect& rect, int edge) { rect.setHeight(edge - rect.top()); }

// The line under or through a text that was drawn with these arguments, when the element
// has a font of a report definition. The element may be null.
void DrawCellFormatLine(QmPainter& painter, const CFontElement* element, const QString& text, const QRect& rect, DrawTextFlags flags);

enum class EllipsisFlag { WithDots = 1, Pushed = 2 };
Q_DECLARE_FLAGS(EllipsisFlags, EllipsisFlag)
Q_DECLARE_OPERATORS_FOR_FLAGS(EllipsisFlags)

void DrawEllipsisButton(QmPainter& painter, const QRect& rect, EllipsisFlags flags);
