#pragma once

#include "paint/measures/CDimensionalValue.h"
#include "paint/styles/CBrushElement.h"
#include "paint/styles/CPolygonData.h"

#include <QMargins>

#include <array>

class QLineF;
class QmPainter;
struct CPrintContext;

// One line of a frame.
struct CFrameLine
{
    // A PenWord; 0 means no line.
    unsigned style = 0;
    CUnitValue width;
    // The others are in the unit of the width. A second, parallel line so far inside.
    int secondLine = 0;
    // With it a dash or dot style is drawn as dashes so far apart, in place of Qt's own pattern.
    int gap = 0;
    // As long as the gap when 0.
    int dash = 0;
    CBrushElement brush;

    explicit operator bool() const { return style != 0; }

    friend bool operator==(const CFrameLine& a, const CFrameLine& b);
    friend bool operator!=(const CFrameLine& a, const CFrameLine& b) { return !(a == b); }
};

// The outline of a cell or print object with its fill, shadow, gradient and rounded corners;
// or, for line objects, one line from corner to corner with arrow heads.
class CFrameElement
{
public:
    enum Side { Left, Right, Top, Bottom };
    // The numbers are those of stored frames.
    enum Flag {
        // The left line stands for all sides.
        Uniform = 1,
        ShadowInPercent = 2,
        // A third of width and height, unless radii are given.
        RoundedCorners = 4,
        // A line from the top left to the bottom right corner.
        LineObject = 8,
        GradientFollowsRect = 0x10,
        HasFill = 0x20,
        ArrowAtStart = 0x40,
        ArrowAtEnd = 0x80,
    };
    Q_DECLARE_FLAGS(Flags, Flag)

    // Changing one side ends Uniform; setting all sides begins it.
    void SetLine(Side side, const CFrameLine& line);
    void SetLine(Side side, unsigned style, QRgb color, int width, MeasureUnit unit);
    void SetLineSimple(Side side, unsigned style, int width, QRgb color, MeasureUnit unit);
    void SetUniformLine(unsigned style, int width, QRgb color, MeasureUnit unit);
    void ClearLine(Side side);
    void SetNoBorder();
    bool HasBorder() const;

    void SetBrush(const CBrushElement& brush);
    // Null without a fill.
    const CBrushElement* GetBrush() const { return flags & HasFill ? &fill : nullptr; }
    // In pixels, or in percent of width and height.
    void SetShadowOffset(const QPoint& offset) { shadowOffset = offset; }
    void SetShadowOffset(const QPoint& offset, bool percent);
    void SetShadowOffset() { shadowOffset = {}; }
    void CopyArrowSizes(const CFrameElement& other);
    void Reset() { *this = {}; }

    // Takes from a more specific frame what it sets: the wider lines, and what is missing here.
    void MergeLines(const CFrameElement& other);

    // How far each line reaches into a rectangle, in pixels.
    QMargins GetLineInsets(const CPrintContext* context) const;
    QMargins GetLineInsetsForPainter(const QmPainter* painter) const;

    void Draw(QmPainter* painter, const QRect& rect) const;
    void DrawInContext(const CPrintContext& context, const QRect& rect) const;
    // Draws one segment as the side's line. Its second line is moved by the shift times that line's distance.
    void DrawLine(const CPrintContext& context, const QLineF& segment, const QPoint& shift, Side side = Left) const;
    // The gradient alone.
    void DrawGradient(QmPainter& painter, const QRect& rect) const;
    // The pen of one side, in the width that it has on the context's painter.
    QPen MakeLinePen(const CPrintContext& context, Side side = Left) const;

    std::array<CFrameLine, 4> lines;
    Flags flags = Uniform;
    QPoint shadowOffset;
    QRgb shadowColor = NoColor;
    CPolygonData gradient;
    CBrushElement fill;
    CDimensionalValue arrowLength{600, MeasureUnit::TenthMillimetres};
    CDimensionalValue arrowWidth{300, MeasureUnit::TenthMillimetres};
    CDimensionalValue radiusX;
    CDimensionalValue radiusY;

    // Lines, fill, flags and shadow offset.
    friend bool operator==(const CFrameElement& a, const CFrameElement& b);
    friend bool operator!=(const CFrameElement& a, const CFrameElement& b) { return !(a == b); }
};
Q_DECLARE_OPERATORS_FOR_FLAGS(CFrameElement::Flags)
