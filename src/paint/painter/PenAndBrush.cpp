#include "paint/painter/PenAndBrush.h"

#include <algorithm>
#include <iterator>

namespace {

// Qt rejects wider pens.
constexpr int MaxPenWidth = 0x7fff;

Qt::PenStyle ToPenStyle(unsigned word)
{
    const unsigned style = word & PenWord::StyleMask;
    if (style == PenWord::InsideFrame)
        return Qt::SolidLine;
    if (style == PenWord::Alternate)
        return Qt::DotLine;
    return style < Qt::CustomDashLine ? static_cast<Qt::PenStyle>(style) : Qt::SolidLine;
}

bool IsTexture(int style)
{
    return style == BrushKind::Texture || (style >= 5 && style <= 9);
}

void SetHatch(QBrush& brush, int hatch)
{
    static constexpr Qt::BrushStyle Hatches[] = {Qt::HorPattern, Qt::VerPattern, Qt::FDiagPattern, Qt::BDiagPattern,
        Qt::CrossPattern, Qt::DiagCrossPattern};
    if (hatch >= 0 && hatch < int(std::size(Hatches)))
        brush.setStyle(Hatches[hatch]);
}

} // namespace

void SetPenAttributes(QPen& pen, unsigned word, int width, QRgb color)
{
    pen.setStyle(ToPenStyle(word));
    pen.setWidth(qBound(0, width, MaxPenWidth));
    pen.setColor(QColor(color));
}

void SetPenFromLogBrush(QPen& pen, unsigned word, int width, const CLogBrush& record)
{
    SetPenAttributes(pen, word, width, record.color);
    if (word & PenWord::Geometric) {
        QBrush brush;
        SetBrushFromLogBrush(brush, record);
        pen.setBrush(brush);
    }
}

void SetBrushFromLogBrush(QBrush& brush, const CLogBrush& record)
{
    if (record.style == BrushKind::None)
        brush.setStyle(Qt::NoBrush);
    else if (record.style == BrushKind::Hatched)
        SetHatch(brush, record.hatch);
    else if (!IsTexture(record.style)) // the image makes a texture of it
        brush.setStyle(Qt::SolidPattern);
    if (record.color != NoColor)
        brush.setColor(QColor(record.color));
}

void SetSolidBrush(QBrush& brush, QRgb color)
{
    brush.setStyle(Qt::SolidPattern);
    brush.setColor(QColor(color));
}

void InvertBrushColor(QBrush& brush)
{
    const QColor color = brush.color();
    brush.setColor(QColor(255 - color.red(), 255 - color.green(), 255 - color.blue()));
}

void SetStockPen(QPen& pen, StockPen stock)
{
    switch (stock) {
    case StockPen::White: pen = QPen(Qt::white); break;
    case StockPen::Black: pen = QPen(Qt::black); break;
    case StockPen::None: pen = QPen(Qt::NoPen); break;
    }
}

void SetStockBrush(QBrush& brush, StockBrush stock)
{
    switch (stock) {
    case StockBrush::White: brush = Qt::white; break;
    case StockBrush::LightGray: brush = Qt::lightGray; break;
    case StockBrush::Gray: brush = Qt::gray; break;
    case StockBrush::DarkGray: brush = Qt::darkGray; break;
    case StockBrush::Black: brush = Qt::black; break;
    case StockBrush::None: brush = Qt::NoBrush; break;
    }
}

unsigned PenStyleToWindows(unsigned word)
{
    // The tables are indexed by Qt's pen style, cap and join. A value without a counterpart maps to 0.
    static constexpr unsigned Styles[] = {5, 0, 1, 2, 3, 4, 7, 0, 0, 0, 0, 0, 0, 6, 8, 0};
    static constexpr unsigned Caps[] = {0x200, 0x100, 0, 0};
    static constexpr unsigned Joins[] = {0x2000, 0x1000, 0, 0, 0, 0, 0, 0};
    return Styles[word & PenWord::StyleMask] | (word & PenWord::Geometric) | Caps[(word & PenWord::CapMask) >> 4]
           | Joins[(word & PenWord::JoinMask) >> 6];
}

Qt::PenStyle WindowsPenStyleToQt(unsigned style)
{
    switch (style & 0xf) {
    case 1: return Qt::DashLine;
    case 2: return Qt::DotLine;
    case 3: return Qt::DashDotLine;
    case 4: return Qt::DashDotDotLine;
    case 5: return Qt::NoPen;
    case 7: return Qt::CustomDashLine;
    default: return Qt::SolidLine;
    }
}
