#pragma once

#include <QBrush>
#include <QPen>

#include "paint/painter/SystemColors.h"

// A pen word packs the style of a line into one number, as frames, grids and report definitions store it.
namespace PenWord {
enum : unsigned {
    // These bits hold a Qt::PenStyle, or InsideFrame (drawn solid), or Alternate (drawn dotted).
    StyleMask = 0xf,
    InsideFrame = 13,
    Alternate = 14,
    // These bits hold a Qt::PenCapStyle and a Qt::PenJoinStyle.
    CapMask = 0x30,
    JoinMask = 0x1c0,
    // The line's width is a real length, and the line is painted with its whole brush, hatch included.
    Geometric = 0x10000,
    // The line uses only the colour of its brush.
    Simple = 0x80000,
};
}

// How an area is filled. Grids and report definitions store these numbers.
namespace BrushKind {
enum : int {
    NotSet = -1,
    Solid = 0,
    None = 1,
    Hatched = 2,
    // The numbers 5 to 9 mean a texture too.
    Texture = 3,
};
}

// A brush as it is stored; the style is a BrushKind.
struct CLogBrush
{
    int style = BrushKind::NotSet;
    QRgb color = NoColor;
    // 0 horizontal, 1 vertical, 2 forward diagonal, 3 backward diagonal, 4 cross, 5 diagonal cross.
    int hatch = -1;
};

// Sets the pen's style, width and colour, and leaves its caps and joins alone.
void SetPenAttributes(QPen& pen, unsigned word, int width, QRgb color);
// A geometric line takes the whole brush; any other line takes only its colour.
void SetPenFromLogBrush(QPen& pen, unsigned word, int width, const CLogBrush& brush);

// The brush keeps its colour when the record has NoColor, and its style when the record's hatch is unknown.
void SetBrushFromLogBrush(QBrush& brush, const CLogBrush& record);
void SetSolidBrush(QBrush& brush, QRgb color);
void InvertBrushColor(QBrush& brush);

// Predefined pens and brushes, numbered as in the grid's records. Setting an unknown number changes nothing.
enum class StockPen : int { White = 6, Black = 7, None = 8 };
enum class StockBrush : int { White = 0, LightGray = 1, Gray = 2, DarkGray = 3, Black = 4, None = 5 };
void SetStockPen(QPen& pen, StockPen stock);
void SetStockBrush(QBrush& brush, StockBrush stock);

// A pen as it is stored.
struct CPenRecord
{
    CPenRecord() = default;
    explicit CPenRecord(QRgb penColor) : color(penColor) {}
    CPenRecord(int penStyle, QRgb penColor) : style(penStyle), color(penColor) {}
    CPenRecord(int penStyle, int width, int height, QRgb penColor)
        : style(penStyle), color(penColor), size(width, height)
    {
    }

    int style = 1;
    QRgb color = NoColor;
    QSize size{0, 0};
};

// These convert between a pen word or Qt's style and the numbering of pen styles that Windows uses.
unsigned PenStyleToWindows(unsigned word);
Qt::PenStyle WindowsPenStyleToQt(unsigned style);
