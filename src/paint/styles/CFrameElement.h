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
    // The style is a PenWord; 0 means that there is no line.
    unsigned style = 0;
    CUnitValue width;
    // The next three lengths are in the unit of the width. If secondLine is not 0, a second, parallel line is drawn
    // that far inside.
    int secondLine = 0;
    // If the gap is positive, dashes or dots are drawn this far apart instead of in Qt's own pattern.
    int gap = 0;
    // The length of a dash; 0 makes it as long as the gap.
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
    // Stored frames hold these numbers.
    enum Flag {
        // The left line stands for all sides.
        Uniform = 1,
        // The shadow's offset is in percent of the width and height instead of in pixels.
        ShadowInPercent = 2,
        // The corners are rounded by a third of the width and height, unless radii are given.
        RoundedCorners = 4,
        // The frame is a single line from the top left to the bottom right corner.
        LineObject = 8,
        GradientFollowsRect = 0x10,
        HasFill = 0x20,
        ArrowAtStart = 0x40,
        ArrowAtEnd = 0x80,
    };
    Q_DECLARE_FLAGS(Flags, Flag)

    // Setting one side clears the Uniform flag; SetUniformLine and SetNoBorder set it.
    void SetLine(Side side, const CFrameLine& line);
    void SetLine(Side side, unsigned style, QRgb color, int width, MeasureUnit unit);
    void SetLineSimple(Side side, unsigned style, int width, QRgb color, MeasureUnit unit);
    void SetUniformLine(unsigned style, int width, QRgb color, MeasureUnit unit);
    void ClearLine(Side side);
    void SetNoBorder();
    bool HasBorder() const;

    void SetBrush(const CBrushElement& brush);
    // Returns null when the frame has no fill.
    const CBrushElement* GetBrush() const { return flags & HasFill ? &fill : nullptr; }
    // The offset is in pixels, or in percent of the width and height. The form without arguments removes the shadow.
    void SetShadowOffset(const QPoint& offset) { shadowOffset = offset; }
    void SetShadowOffset(const QPoint& offset, bool percent);
    void SetShadowOffset() { shadowOffset = {}; }
    void CopyArrowSizes(const CFrameElement& other);
    void Reset() { *this = {}; }

    // Merges in a more specific frame: its lines win where they are wider, and its corners, shadow and fill are taken
    // where this frame has none.
    void MergeLines(const CFrameElement& other);

    // These return how far each line reaches into the framed rectangle, in pixels.
    QMargins GetLineInsets(const CPrintContext* context) const;
    QMargins GetLineInsetsForPainter(const QmPainter* painter) const;

    void Draw(QmPainter* painter, const QRect& rect) const;
    void DrawInContext(const CPrintContext& context, const QRect& rect) const;
    // Draws one segment as the side's line. Its second line is moved by the shift times that line's distance.
    void DrawLine(const CPrintContext& context, const QLineF& segment, const QPoint& shift, Side side = Left) const;
    void DrawGradient(QmPainter& painter, const QRect& rect) const;
    // Returns the pen for one side, with its width converted for the context's painter.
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

    // Only the lines, the fill, the flags and the shadow's offset are compared.
    friend bool operator==(const CFrameElement& a, const CFrameElement& b);
    friend bool operator!=(const CFrameElement& a, const CFrameElement& b) { return !(a == b); }
};
Q_DECLARE_OPERATORS_FOR_FLAGS(CFrameElement::Flags)
