#pragma once

#include "paint/measures/CUnitValue.h"

#include <QMargins>
#include <QRect>

struct CPrintOutput;

// Layout counts with exclusive edges, which QRect::right and bottom are not.
inline int RightEdge(const QRect& rect)
{
    return rect.left() + rect.width();
}
inline int BottomEdge(const QRect& rect)
{
    return rect.top() + rect.height();
}
inline void SetRightEdge(QRect& rect, int edge)
{
    rect.setRight(edge - 1);
}
inline void SetBottomEdge(QRect& rect, int edge)
{
    rect.setBottom(edge - 1);
}
inline QRect RectFromEdges(int left, int top, int right, int bottom)
{
    return {QPoint(left, top), QPoint(right - 1, bottom - 1)};
}
// A definition gives four distances as the edges of a rectangle.
inline QMargins EdgesToMargins(const QRect& rect)
{
    return {rect.left(), rect.top(), RightEdge(rect), BottomEdge(rect)};
}
// True for a rectangle that lies at the origin and has no size; QRect::isNull ignores the position.
inline bool IsNullRect(const QRect& rect)
{
    return rect == QRect();
}

// These convert units at the resolution of the output's device. The output may be null, and OfContext stands for
// pixels. Each edge is converted on its own, so that rounding errors don't add up.
QRect ConvertRectUnits(const QRect& rect, MeasureUnit from, MeasureUnit to, const CPrintOutput* output);
QRect ConvertRectToTwips(const QRect& rect, MeasureUnit from, const CPrintOutput* output);
int ConvertToTwips(int value, MeasureUnit from, const CPrintOutput* output, Qt::Orientation direction);
int ConvertFromTwips(int twips, MeasureUnit to, const CPrintOutput* output, Qt::Orientation direction);
// The pixels that what stands side by side may be wider than the page. Qt's paper sizes are whole points, so A4 is a
// little too narrow for the three columns of a sheet of labels.
int GetPaperRounding(const CPrintOutput& output);
