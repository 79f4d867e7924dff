#include "paint/styles/CFrameElement.h"

#include "paint/measures/CMetricsContext.h"
#include "paint/measures/CPrintContext.h"
#include "paint/measures/ConvertUnits.h"
#include "paint/painter/QmPainter.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr std::array<Qt::Orientation, 4> SideDirections{Qt::Horizontal, Qt::Horizontal, Qt::Vertical, Qt::Vertical};

QPointF ToPoint(const QRect& rect, int right, int bottom)
{
    return rect.topLeft() + QPoint(right ? rect.width() : 0, bottom ? rect.height() : 0);
}

// Draws one frame, and restores the painter's pen and brush when it is destroyed.
class FramePainter
{
public:
    FramePainter(const CFrameElement& frame, const CPrintContext& context)
        : m_frame(frame), m_context(context), m_painter(*context.painter), m_pen(m_painter), m_brush(m_painter)
    {
    }

    void DrawShape(const QRect& rect);
    void DrawSides(const QRect& rect);
    void DrawLine(CFrameElement::Side side, const QLineF& segment, const QPoint& inward);
    void DrawLineObject(const QRect& rect);
    void DrawShadow(const QRect& rect);

private:
    double ToPixelsF(int length, const CFrameLine& line, Qt::Orientation direction) const
    {
        return ConvertUnitsFForPainter(length, line.width.unit, MeasureUnit::Pixels, &m_painter, direction);
    }
    int ToPixels(int length, const CFrameLine& line, Qt::Orientation direction) const
    {
        return ConvertUnitsForPainter(length, line.width.unit, MeasureUnit::Pixels, &m_painter, direction);
    }
    int ToPixels(const CDimensionalValue& length, Qt::Orientation direction) const
    {
        return length.ToDeviceOnPainter(&m_painter, MeasureUnit::Pixels, direction);
    }

    void DrawOutline(const QRect& rect);
    void DrawInnerOutline(const QRect& rect);
    void DrawSegment(const CFrameLine& line, const QLineF& segment);
    void DrawPattern(const CFrameLine& line, const QLineF& segment);
    void DrawSolid(const QLineF& segment);
    // Returns where the line meets the head.
    QPointF DrawArrowHead(const QPointF& tip, const QPointF& other);

    const CFrameElement& m_frame;
    const CPrintContext& m_context;
    QmPainter& m_painter;
    CSelectPenGuard m_pen;
    CSelectBrushGuard m_brush;
};

void FramePainter::DrawShape(const QRect& rect)
{
    m_brush.Select(m_frame.GetBrush() ? m_frame.fill.MakeQBrush() : QBrush());
    m_pen.Select(m_frame.flags & CFrameElement::Uniform ? m_frame.MakeLinePen(m_context) : QPen(Qt::NoPen));
    DrawOutline(rect);
    if (m_frame.lines[CFrameElement::Left].secondLine != 0)
        DrawInnerOutline(rect);
}

void FramePainter::DrawOutline(const QRect& rect)
{
    if (m_frame.radiusX.IsGiven() || m_frame.radiusY.IsGiven())
        m_painter.RoundRect(rect, {ToPixels(m_frame.radiusX, Qt::Horizontal), ToPixels(m_frame.radiusY, Qt::Vertical)});
    else if (m_frame.flags & CFrameElement::RoundedCorners)
        m_painter.RoundRect(rect, {rect.width() / 3, rect.height() / 3});
    else
        m_painter.drawRect(rect);
}

void FramePainter::DrawInnerOutline(const QRect& rect)
{
    const CFrameLine& line = m_frame.lines[CFrameElement::Left];
    const int x = ToPixels(line.secondLine, line, Qt::Horizontal);
    const int y = ToPixels(line.secondLine, line, Qt::Vertical);
    const QRect inner = rect.adjusted(x, y, -x, -y);
    if (m_frame.flags & CFrameElement::RoundedCorners)
        m_painter.RoundRect(inner, {inner.width() / 3, inner.height() / 3});
    else
        m_painter.drawRect(inner);
}

void FramePainter::DrawSides(const QRect& rect)
{
    const QPointF topLeft = ToPoint(rect, 0, 0);
    const QPointF topRight = ToPoint(rect, 1, 0);
    const QPointF bottomLeft = ToPoint(rect, 0, 1);
    const QPointF bottomRight = ToPoint(rect, 1, 1);
    const struct
    {
        CFrameElement::Side side;
        QLineF segment;
        QPoint inward;
    } sides[] = {
        {CFrameElement::Left, {topLeft, bottomLeft}, {1, 0}},
        {CFrameElement::Right, {topRight, bottomRight}, {-1, 0}},
        {CFrameElement::Top, {topLeft, topRight}, {0, 1}},
        {CFrameElement::Bottom, {bottomLeft, bottomRight}, {0, -1}},
    };
    for (const auto& [side, segment, inward] : sides)
        DrawLine(side, segment, inward);
}

void FramePainter::DrawLine(CFrameElement::Side side, const QLineF& segment, const QPoint& inward)
{
    const CFrameLine& line = m_frame.lines[side];
    if (!line)
        return;
    m_pen.Select(m_frame.MakeLinePen(m_context, side));
    DrawSegment(line, segment);
    if (line.secondLine == 0)
        return;
    const int distance = ToPixels(line.secondLine, line, inward.x() != 0 ? Qt::Horizontal : Qt::Vertical);
    DrawSegment(line, segment.translated(inward * distance));
}

void FramePainter::DrawSegment(const CFrameLine& line, const QLineF& segment)
{
    const unsigned style = line.style & PenWord::StyleMask;
    if (line.gap > 0 && (style == Qt::DashLine || style == Qt::DotLine))
        DrawPattern(line, segment);
    else
        m_painter.DrawLine(segment.p1(), segment.p2());
}

void FramePainter::DrawSolid(const QLineF& segment)
{
    QPen pen = m_painter.GetPen();
    pen.setStyle(Qt::SolidLine);
    const CSelectPenGuard guard(m_painter, pen);
    m_painter.DrawLine(segment.p1(), segment.p2());
}

void FramePainter::DrawPattern(const CFrameLine& line, const QLineF& segment)
{
    if (segment.length() == 0)
        return;
    const QPointF direction = (segment.p2() - segment.p1()) / segment.length();
    const auto along = [&](int length) {
        return QPointF(direction.x() * ToPixelsF(length, line, Qt::Horizontal),
            direction.y() * ToPixelsF(length, line, Qt::Vertical));
    };
    const bool isDotted = (line.style & PenWord::StyleMask) == Qt::DotLine;
    const QPointF gap = along(line.gap);
    const QPointF dash = isDotted ? QPointF() : line.dash > 0 ? along(line.dash) : gap;
    const QPointF step = gap + dash;
    const double stepLength = QPointF::dotProduct(step, direction);
    // The device can't show a pattern that repeats within one pixel.
    if (stepLength < 1) {
        DrawSolid(segment);
        return;
    }
    const QSizeF width(ToPixelsF(line.width.value, line, Qt::Horizontal),
        ToPixelsF(line.width.value, line, Qt::Vertical));

    QPen pen(Qt::NoPen);
    if (!isDotted) {
        SetPenFromLogBrush(pen, PenWord::Geometric | Qt::SolidLine, static_cast<int>(width.width() + 0.5), line.brush);
        pen.setCapStyle(static_cast<Qt::PenCapStyle>(line.style & PenWord::CapMask));
    }
    const CSelectPenGuard penGuard(m_painter, pen);
    const CSelectBrushGuard brushGuard(m_painter, line.brush.MakeQBrush());

    const QPointF start = segment.p1() - QPointF(width.width() / 2, width.height() / 2);
    for (int i = 0; i * stepLength <= segment.length(); ++i) {
        const QPointF point = start + i * step;
        if (isDotted) {
            m_painter.drawEllipse(QRectF(point, width).toAlignedRect());
            continue;
        }
        const double left = segment.length() - i * stepLength;
        const QPointF end = point + (QPointF::dotProduct(dash, direction) > left ? left * direction : dash);
        m_painter.DrawLine(point.toPoint(), end.toPoint());
    }
}

void FramePainter::DrawLineObject(const QRect& rect)
{
    if (!m_frame.lines[CFrameElement::Left])
        return;
    m_pen.Select(m_frame.MakeLinePen(m_context));
    QPointF start = ToPoint(rect, 0, 0);
    QPointF end = ToPoint(rect, 1, 1);
    if (m_frame.flags & CFrameElement::ArrowAtStart)
        start = DrawArrowHead(start, end);
    if (m_frame.flags & CFrameElement::ArrowAtEnd)
        end = DrawArrowHead(end, start);
    DrawLine(CFrameElement::Left, {start, end}, {});
}

QPointF FramePainter::DrawArrowHead(const QPointF& tip, const QPointF& other)
{
    const QLineF shaft(tip, other);
    if (shaft.length() == 0)
        return tip;
    const QPointF direction = (other - tip) / shaft.length();
    const QPointF base = tip + ToPixels(m_frame.arrowLength, Qt::Vertical) * direction;
    const QPointF half = ToPixels(m_frame.arrowWidth, Qt::Vertical) / 2.0 * QPointF(-direction.y(), direction.x());

    const CSelectBrushGuard brush(m_painter, m_frame.GetBrush() ? m_frame.fill.MakeQBrush() : QBrush());
    m_painter.drawPolygon(QPolygonF({tip, base + half, base - half}), Qt::OddEvenFill);
    return base;
}

void FramePainter::DrawShadow(const QRect& rect)
{
    QPoint offset = m_frame.shadowOffset;
    if (m_frame.flags & CFrameElement::ShadowInPercent)
        offset = {rect.width() * offset.x() / 100, rect.height() * offset.y() / 100};
    const int dx = offset.x();
    const int dy = offset.y();
    const QRect vertical(dx >= 0 ? rect.left() + rect.width() : rect.left() + dx, rect.top() + dy, std::abs(dx),
        rect.height());
    const QRect horizontal(rect.left() + dx, dy >= 0 ? rect.top() + rect.height() : rect.top() + dy, rect.width() + 1,
        std::abs(dy));

    const QRgb color = m_frame.shadowColor == NoColor ? GetSysColorArgb(SystemColor::DarkShadow) : m_frame.shadowColor;
    m_pen.Select(QPen(QColor(color), 0));
    m_brush.Select(QColor(color));
    m_painter.drawRect(vertical);
    m_painter.drawRect(horizontal);
}

int GetLineWidth(const CPrintContext& context, const CUnitValue& width)
{
    const int pixels =
        ConvertUnitsForPainter(width.value, width.unit, MeasureUnit::Pixels, context.painter, Qt::Horizontal);
    return pixels + context.extent.ToDeviceOnPainter(context.painter, MeasureUnit::Pixels, Qt::Horizontal);
}

QMargins ComputeInsets(const std::array<CFrameLine, 4>& lines, const CMetricsContext& metrics)
{
    std::array<int, 4> insets{};
    for (int side = 0; side < 4; ++side) {
        const CFrameLine& line = lines[side];
        if (!line)
            continue;
        insets[side] = line.style & PenWord::Geometric ? ConvertUnits(line.width.value, line.width.unit,
                           MeasureUnit::Pixels, &metrics, SideDirections[side])
                                                       : 1;
    }
    return {insets[CFrameElement::Left], insets[CFrameElement::Top], insets[CFrameElement::Right],
        insets[CFrameElement::Bottom]};
}

} // namespace

bool operator==(const CFrameLine& a, const CFrameLine& b)
{
    return a.style == b.style && a.width == b.width && a.secondLine == b.secondLine && a.gap == b.gap
           && a.dash == b.dash && a.brush == b.brush;
}

bool operator==(const CFrameElement& a, const CFrameElement& b)
{
    return a.flags == b.flags && a.shadowOffset == b.shadowOffset && a.lines == b.lines && a.fill == b.fill;
}

void CFrameElement::SetLine(Side side, const CFrameLine& line)
{
    lines[side] = line;
    flags &= ~Flags(Uniform);
}

void CFrameElement::SetLine(Side side, unsigned style, QRgb color, int width, MeasureUnit unit)
{
    CFrameLine line;
    line.style = style;
    line.width = {width, unit};
    line.brush = CBrushElement::CreateSolid(color);
    SetLine(side, line);
}

void CFrameElement::SetLineSimple(Side side, unsigned style, int width, QRgb color, MeasureUnit unit)
{
    SetLine(side, style | PenWord::Simple, color, width, unit);
}

void CFrameElement::SetUniformLine(unsigned style, int width, QRgb color, MeasureUnit unit)
{
    SetLineSimple(Left, style, width, color, unit);
    lines.fill(CFrameLine(lines[Left]));
    flags |= Uniform;
}

void CFrameElement::ClearLine(Side side)
{
    if (lines[side])
        SetLine(side, {});
}

void CFrameElement::SetNoBorder()
{
    lines.fill({});
    flags |= Uniform;
}

bool CFrameElement::HasBorder() const
{
    if (flags & Uniform)
        return static_cast<bool>(lines[Left]);
    return std::any_of(lines.begin(), lines.end(), [](const CFrameLine& line) { return static_cast<bool>(line); });
}

void CFrameElement::SetBrush(const CBrushElement& brush)
{
    fill = brush;
    flags |= HasFill;
}

void CFrameElement::SetShadowOffset(const QPoint& offset, bool percent)
{
    shadowOffset = offset;
    flags.setFlag(ShadowInPercent, percent);
}

void CFrameElement::CopyArrowSizes(const CFrameElement& other)
{
    arrowLength = other.arrowLength;
    arrowWidth = other.arrowWidth;
}

void CFrameElement::MergeLines(const CFrameElement& other)
{
    bool hasTaken = false;
    for (int side = 0; side < 4; ++side) {
        const CFrameLine& line = other.lines[side];
        if (!line || (lines[side] && lines[side].width.value >= line.width.value))
            continue;
        lines[side] = line;
        hasTaken = true;
    }
    if (hasTaken && !std::equal(lines.begin() + 1, lines.end(), lines.begin()))
        flags &= ~Flags(Uniform);
    flags |= other.flags & RoundedCorners;

    if (shadowOffset.isNull() && !other.shadowOffset.isNull()) {
        SetShadowOffset(other.shadowOffset, other.flags & ShadowInPercent);
        shadowColor = other.shadowColor;
    }
    if (!radiusX.IsGiven() && !radiusY.IsGiven()) {
        radiusX = other.radiusX;
        radiusY = other.radiusY;
    }
    if (!GetBrush() && other.GetBrush())
        SetBrush(other.fill);
}

QMargins CFrameElement::GetLineInsets(const CPrintContext* context) const
{
    return ComputeInsets(lines, CMetricsContext(context));
}

QMargins CFrameElement::GetLineInsetsForPainter(const QmPainter* painter) const
{
    return ComputeInsets(lines, CMetricsContext(painter));
}

QPen CFrameElement::MakeLinePen(const CPrintContext& context, Side side) const
{
    const CFrameLine& line = lines[side];
    const int width = GetLineWidth(context, line.width);
    QPen pen;
    if (line.style & PenWord::Simple)
        SetPenAttributes(pen, line.style, width, line.brush.color);
    else
        SetPenFromLogBrush(pen, line.width.value > 0 ? line.style | PenWord::Geometric : line.style, width, line.brush);
    return pen;
}

void CFrameElement::Draw(QmPainter* painter, const QRect& rect) const
{
    DrawInContext(CPrintContext(painter), rect);
}

void CFrameElement::DrawInContext(const CPrintContext& context, const QRect& rect) const
{
    if (!context.painter || (rect.isEmpty() && flags & Uniform))
        return;
    FramePainter painter(*this, context);
    if (flags & Uniform || (GetBrush() && !(flags & LineObject))) {
        painter.DrawShape(rect);
        DrawGradient(*context.painter, rect);
    }
    if (!(flags & Uniform))
        flags& LineObject ? painter.DrawLineObject(rect) : painter.DrawSides(rect);
    if (!shadowOffset.isNull())
        painter.DrawShadow(rect);
}

void CFrameElement::DrawLine(const CPrintContext& context, const QLineF& segment, const QPoint& shift, Side side) const
{
    if (context.painter)
        FramePainter(*this, context).DrawLine(side, segment, shift);
}

void CFrameElement::DrawGradient(QmPainter& painter, const QRect& rect) const
{
    if (gradient.IsEmpty())
        return;
    CPolygonData colors = gradient;
    if (flags & GradientFollowsRect)
        colors.FitTo(rect);
    colors.Draw(painter);
}
