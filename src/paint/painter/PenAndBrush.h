#pragma once

#include <QBrush>
#include <QPen>

#include "paint/painter/SystemColors.h"

// The word that describes a line in frames, grids and report definitions.
namespace PenWord {
enum : unsigned {
    // Values of Qt::PenStyle; besides, 13 is solid and 14 dotted.
    StyleMask = 0xf,
    InsideFrame = 13,
    Alternate = 14,
    // Values of Qt::PenCapStyle and Qt::PenJoinStyle.
    CapMask = 0x30,
    JoinMask = 0x1c0,
    // The width is a measure and the line takes a whole brush.
    Geometric = 0x10000,
    // The colour is taken straight from the line's brush.
    Simple = 0x80000,
};
}

// How an area is filled. The numbers are those of grids and report definitions.
namespace BrushKind {
enum : int {
    NotSet = -1,
    Solid = 0,
    None = 1,
    Hatched = 2,
    // 3 and 5 to 9: a texture.
    Texture = 3,
};
}

struct CLogBrush
{
    int style = BrushKind::NotSet;
    QRgb color = NoColor;
    // 0 horizontal, 1 vertical, 2 forward diagonal, 3 backward diagonal, 4 cross, 5 diagonal cross.
    int hatch = -1;
};

// Style, width and colour; the caps and joins of the pen stay.
void SetPenAttributes(QPen& pen, unsigned word, int width, QRgb color);
// A geometric line takes the whole brush, others only its colour.
void SetPenFromLogBrush(QPen& pen, unsigned word, int width, const CLogBrush& brush);

// NoColor leaves the brush's colour, an unknown hatch its style.
void SetBrushFromLogBrush(QBrush& brush, const CLogBrush& record);
void SetSolidBrush(QBrush& brush, QRgb color);
void InvertBrushColor(QBrush& brush);

// The numbers are those of the grid's records; any other one changes nothing.
enum class StockPen : int { White = 6, Black = 7, None = 8 };
enum class StockBrush : int { White = 0, LightGray = 1, Gray = 2, DarkGray = 3, Black = 4, None = 5 };
void SetStockPen(QPen& pen, StockPen stock);
void SetStockBrush(QBrush& brush, StockBrush stock);

// A pen of a stored record.
struct CPenRecord
{
    CPenRecord() = default;
    explicit CPenRecord(QRgb penColor) : color(penColor) {}
    CPenRecord(int penStyle, QRgb penColor) : style(penStyle), color(penColor) {}
    CPenRecord(int penStyle, int width, int height, QRgb penColor) : style(penStyle), color(penColor), size(width, height) {}

    int style = 1;
    QRgb color = NoColor;
    QSize size{0, 0};
};

// The numbering of pen styles in the desktop's old drawing interface.
unsigned PenStyleToWindows(unsigned word);
Qt::PenStyle WindowsPenStyleToQt(unsigned style);
