#include "report/objects/attributes/CPrintAttributes.h"

#include <algorithm>
#include <functional>

namespace {

constexpr CFrameElement::Side Sides[] = {CFrameElement::Left, CFrameElement::Right, CFrameElement::Top,
    CFrameElement::Bottom};

} // namespace

bool CPrintBorderSpec::HasText() const
{
    return width.HasText() || value2.HasText() || value3.HasText() || value4.HasText() || !brush.color.text.isEmpty();
}

CFrameLine CPrintBorderSpec::Resolve(const CDefinitionSource& context) const
{
    CFrameLine line;
    line.style = style;
    line.width = width.Resolve(context).Evaluate();
    line.secondLine = value2.Resolve(context).GetValue();
    line.gap = value3.Resolve(context).GetValue();
    line.dash = value4.Resolve(context).GetValue();
    brush.ApplyTo(line.brush, context);
    return line;
}

void CPrintAttributes::SetAllBorders(unsigned style, const CDimensionalText& width, const CPrintBrushSpec& brush)
{
    for (const Side side : Sides)
        SetBorder(side, style, width, brush);
    SetFrameFlag(CFrameElement::Uniform, true);
}

void CPrintAttributes::SetAllBordersWithColor(unsigned style, const CDimensionalText& width,
    const CPrintColorSpec& color)
{
    CPrintBrushSpec brush;
    brush.SetColorFrom(color);
    SetAllBorders(style, width, brush);
}

void CPrintAttributes::SetBorder(Side side, unsigned style, const CDimensionalText& width, const CPrintBrushSpec& brush)
{
    m_borders[side] = {style, width, {}, {}, {}, brush};
    m_pending |= 1u << side;
    SetFrameFlag(CFrameElement::Uniform, false);
}

void CPrintAttributes::SetBorderValue(BorderValue which, int value)
{
    for (const Side side : Sides)
        SetBorderValueAt(side, which, value);
}

void CPrintAttributes::SetBorderValueAt(Side side, BorderValue which, int value)
{
    CPrintBorderSpec& border = m_borders[side];
    CDimensionalText& target = which == SecondValue  ? border.value2
                               : which == ThirdValue ? border.value3
                                                     : border.value4;
    target = {value, MeasureUnit::NotGiven};
    m_pending |= 1u << side;
}

void CPrintAttributes::SetShadowOffset(const CDimensionalTextPair& offset)
{
    m_shadowOffset = offset;
    m_pending |= Shadow;
}

void CPrintAttributes::SetShadowColor(const CPrintColorSpec& color)
{
    m_shadowColor = color;
    m_pending |= Shadow;
}

CPrintBrushSpec& CPrintAttributes::EditBrush()
{
    m_pending |= Brush;
    return m_brush;
}

void CPrintAttributes::SetCornerRadius(const CMeasurePair& radius)
{
    m_frame.radiusX = radius.horizontal;
    m_frame.radiusY = radius.vertical;
}

bool CPrintAttributes::HasBorder() const
{
    return std::any_of(m_borders.begin(), m_borders.end(),
        [](const CPrintBorderSpec& border) { return border.style != 0; });
}

bool CPrintAttributes::HasAnyText() const
{
    return !m_brush.color.text.isEmpty() || m_shadowOffset.HasText() || !m_shadowColor.text.isEmpty()
           || std::any_of(m_borders.begin(), m_borders.end(), std::mem_fn(&CPrintBorderSpec::HasText));
}

void CPrintAttributes::Resolve(unsigned parts, const CDefinitionSource& context) const
{
    const unsigned due = m_pending & parts;
    m_pending &= ~due;
    for (const Side side : Sides) {
        if (due & (1u << side))
            m_frame.lines[side] = m_borders[side].Resolve(context);
    }
    if (due & Shadow) {
        m_frame.SetShadowOffset(m_shadowOffset.Resolve(context).EvaluateToPoint());
        m_frame.shadowColor = m_shadowColor.Evaluate(context);
    }
    if (due & Brush) {
        CBrushElement fill;
        m_brush.ApplyTo(fill, context);
        m_frame.SetBrush(fill);
    }
}

const CFrameElement& CPrintAttributes::GetFrame(const CDefinitionSource& context) const
{
    Resolve(AllParts, context);
    return m_frame;
}

const CFrameLine& CPrintAttributes::GetResolvedLine(Side side, const CDefinitionSource& context) const
{
    Resolve(1u << side, context);
    return m_frame.lines[side];
}

QPoint CPrintAttributes::GetShadowOffset(const CDefinitionSource& context) const
{
    Resolve(Shadow, context);
    return m_frame.shadowOffset;
}

QMargins CPrintAttributes::GetLineInsets(const CPrintContext* output, const CDefinitionSource& context) const
{
    return GetFrame(context).GetLineInsets(output);
}

QMargins CPrintAttributes::GetLineInsetsForPainter(const QmPainter* painter, const CDefinitionSource& context) const
{
    return GetFrame(context).GetLineInsetsForPainter(painter);
}

void CPrintAttributes::DrawFrame(const CDefinitionSource& context, const CPrintContext& output, const QRect& rect) const
{
    GetFrame(context).DrawInContext(output, rect);
}
