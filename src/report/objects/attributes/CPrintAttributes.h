#pragma once

#include "paint/styles/CFrameElement.h"
#include "report/definitions/positions/CDimensionalText.h"
#include "report/objects/attributes/CPrintBrushSpec.h"

// One border as a definition gives it.
struct CPrintBorderSpec
{
    bool HasText() const;
    CFrameLine Resolve(const CDefinitionSource& context) const;

    // The line's style as bits of PenWord; 0 means no line.
    unsigned style = 0;
    CDimensionalText width;
    // These three become secondLine, gap and dash of the CFrameLine.
    CDimensionalText value2;
    CDimensionalText value3;
    CDimensionalText value4;
    CPrintBrushSpec brush;
};

// The look of an item or print object: borders, shadow, fill, arrow heads and corners. The setters keep what the
// definition wrote, expressions included. A part is evaluated when it is first needed, for the context's object, and
// keeps that value until it is set again. The class is a copyable value.
class CPrintAttributes
{
public:
    using Side = CFrameElement::Side;

    enum Part : unsigned {
        // One bit for each side, in the order of Side.
        Borders = 0xf,
        Shadow = 0x20,
        Brush = 0x40,
        AllParts = Borders | Shadow | Brush,
    };
    // Selects one of the three optional measures at the end of a Border property.
    enum BorderValue { SecondValue = 2, ThirdValue = 3, FourthValue = 4 };

    void ClearBorders() { SetAllBorders(0, {}, {}); }
    void SetAllBorders(unsigned style, const CDimensionalText& width, const CPrintBrushSpec& brush);
    void SetAllBordersWithColor(unsigned style, const CDimensionalText& width, const CPrintColorSpec& color);
    void SetBorder(Side side, unsigned style, const CDimensionalText& width, const CPrintBrushSpec& brush);
    // SetBorderValue changes all four sides, SetBorderValueAt one of them.
    void SetBorderValue(BorderValue which, int value);
    void SetBorderValueAt(Side side, BorderValue which, int value);

    void SetShadowOffset(const CDimensionalTextPair& offset);
    void SetShadowColor(const CPrintColorSpec& color);

    // Returns the brush for the caller to change, and marks it as not yet evaluated.
    CPrintBrushSpec& EditBrush();
    const CPrintBrushSpec& GetBrush() const { return m_brush; }
    void MarkBrushSet() { SetFrameFlag(CFrameElement::HasFill, true); }
    void ClearBrushSet() { SetFrameFlag(CFrameElement::HasFill, false); }
    bool IsBrushSet() const { return GetFrameFlags().testFlag(CFrameElement::HasFill); }

    // These take measures that are resolved already.
    void SetCornerRadius(const CMeasurePair& radius);
    void SetArrowLength(const CDimensionalValue& length) { m_frame.arrowLength = length; }
    void SetArrowWidth(const CDimensionalValue& width) { m_frame.arrowWidth = width; }

    CFrameElement::Flags GetFrameFlags() const { return m_frame.flags; }
    void SetFrameFlag(CFrameElement::Flag flag, bool isSet) { m_frame.flags.setFlag(flag, isSet); }

    bool HasBorder() const;
    bool HasNoShadow() const { return m_shadowOffset.IsEmpty() && !m_shadowColor.IsGiven(); }
    // True when any part is written as an expression.
    bool HasAnyText() const;
    bool IsPending(Side side) const { return IsPendingMask(1u << side); }
    bool IsPendingMask(unsigned parts) const { return m_pending & parts; }

    void Resolve(unsigned parts, const CDefinitionSource& context) const;
    // Each of these first evaluates the parts that it needs.
    const CFrameElement& GetFrame(const CDefinitionSource& context) const;
    const CFrameLine& GetResolvedLine(Side side, const CDefinitionSource& context) const;
    QPoint GetShadowOffset(const CDefinitionSource& context) const;
    CMeasurePair GetCornerRadius() const { return {m_frame.radiusX, m_frame.radiusY}; }
    QMargins GetLineInsets(const CPrintContext* output, const CDefinitionSource& context) const;
    QMargins GetLineInsetsForPainter(const QmPainter* painter, const CDefinitionSource& context) const;
    // Draws the shadow, the fill and the lines.
    void DrawFrame(const CDefinitionSource& context, const CPrintContext& output, const QRect& rect) const;

private:
    std::array<CPrintBorderSpec, 4> m_borders;
    CDimensionalTextPair m_shadowOffset;
    CPrintColorSpec m_shadowColor;
    CPrintBrushSpec m_brush;
    // The bits of Part for what has been set but not yet evaluated into m_frame.
    mutable unsigned m_pending = 0;
    mutable CFrameElement m_frame;
};
