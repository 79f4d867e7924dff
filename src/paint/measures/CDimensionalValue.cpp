#include "paint/measures/CDimensionalValue.h"

#include "paint/measures/CMetricsContext.h"
#include "paint/measures/CPrintContext.h"
#include "paint/measures/ConvertUnits.h"
#include "paint/painter/QmPainter.h"

#include <algorithm>

namespace {

// Characters are measured with the painter's font when the painter itself is the device.
CMetricsContext MakeMetrics(const CPrintContext* context)
{
    CMetricsContext metrics(context);
    if (metrics.GetPainter())
        metrics.SetFont(metrics.GetPainter()->GetCurrentFont());
    return metrics;
}

MeasureUnit ResolveUnit(const CPrintContext* context, MeasureUnit unit)
{
    if (unit != MeasureUnit::OfContext)
        return unit;
    return context && context->painter ? MeasureUnit::Pixels : MeasureUnit::TenthMillimetres;
}

Qt::Orientation DirectionOf(int side)
{
    return side == CDimensionalRect::Left || side == CDimensionalRect::Right ? Qt::Horizontal : Qt::Vertical;
}

int Limit(int length)
{
    return std::clamp(length, -CDimensionalValue::MaxLength, CDimensionalValue::MaxLength);
}

struct Edges
{
    int left;
    int top;
    int right;
    int bottom;

    QRect ToRect() const { return {left, top, right - left, bottom - top}; }
};

Edges ToDeviceEdges(const std::array<CDimensionalValue, 4>& values, const CPrintContext* context, MeasureUnit to)
{
    const CMetricsContext metrics = MakeMetrics(context);
    const MeasureUnit unit = ResolveUnit(context, to);
    std::array<int, 4> edges;
    for (int side = 0; side < 4; ++side)
        edges[side] =
            Limit(ConvertUnits(values[side].GetValue(), values[side].unit, unit, &metrics, DirectionOf(side)));
    return {edges[0], edges[1], edges[2], edges[3]};
}

} // namespace

int CDimensionalValue::GetValue() const
{
    return Limit(m_expression ? m_expression->Evaluate().value_or(value) : value);
}

int CDimensionalValue::ToDevice(const CPrintContext* context, MeasureUnit to, Qt::Orientation direction) const
{
    if (!IsGiven())
        return 0;
    const CMetricsContext metrics = MakeMetrics(context);
    return Limit(ConvertUnits(GetValue(), unit, to, &metrics, direction));
}

int CDimensionalValue::ToDeviceOnPainter(const QmPainter* painter, MeasureUnit to, Qt::Orientation direction) const
{
    return IsGiven() ? Limit(ConvertUnitsForPainter(GetValue(), unit, to, painter, direction)) : 0;
}

void CDimensionalValue::ConvertToTwips(const QmPainter* painter, Qt::Orientation direction)
{
    const bool isCharacters = unit == MeasureUnit::Characters || unit == MeasureUnit::CharacterEighths;
    if (!IsGiven() || unit == MeasureUnit::Percentage || m_expression || (isCharacters && !painter))
        return;
    value = ConvertUnitsForPainter(GetValue(), unit, MeasureUnit::Twips, painter, direction);
    unit = MeasureUnit::Twips;
}

QPoint CMeasurePair::ToDevicePoint(const CPrintContext* context, MeasureUnit to) const
{
    const MeasureUnit unit = ResolveUnit(context, to);
    return {horizontal.ToDevice(context, unit, Qt::Horizontal), vertical.ToDevice(context, unit, Qt::Vertical)};
}

QSize CMeasurePair::ToDeviceSize(const CPrintContext* context, MeasureUnit to) const
{
    const QPoint size = ToDevicePoint(context, to);
    return {size.x(), size.y()};
}

void CDimensionalRect::SetFromRect(const QRect& rect)
{
    const std::array<int, 4> edges{rect.left(), rect.top(), rect.left() + rect.width(), rect.top() + rect.height()};
    for (int side = 0; side < 4; ++side) {
        values[side].value = edges[side];
        if (!values[side].IsGiven())
            values[side].unit = MeasureUnit::TenthMillimetres;
    }
}

void CDimensionalRect::SetFromRectWithUnit(const QRect& rect, MeasureUnit unit)
{
    SetFromRect(rect);
    for (CDimensionalValue& value : values)
        value.unit = unit;
}

QRect CDimensionalRect::EvaluateToRect() const
{
    return Edges{values[Left].GetValue(), values[Top].GetValue(), values[Right].GetValue(), values[Bottom].GetValue()}
        .ToRect();
}

QRect CDimensionalRect::ToRect() const
{
    QRect rect = EvaluateToRect();
    if (IsSize(Right))
        rect.setWidth(values[Right].GetValue());
    if (IsSize(Bottom))
        rect.setHeight(values[Bottom].GetValue());
    return rect;
}

QRect CDimensionalRect::ToDeviceRect(const CPrintContext* context, MeasureUnit to) const
{
    return ToDeviceEdges(values, context, to).ToRect();
}

QRect CDimensionalRect::ToDeviceRectInParent(const CPrintContext* context, MeasureUnit to, const QSize& area) const
{
    Edges edges = ToDeviceEdges(values, context, to);
    if (IsSize(Right))
        edges.right += edges.left;
    if (IsSize(Bottom))
        edges.bottom += edges.top;
    if (IsFromFarSide(Left))
        edges.left = area.width() - edges.left;
    if (IsFromFarSide(Right))
        edges.right = area.width() - edges.right;
    if (IsFromFarSide(Top))
        edges.top = area.height() - edges.top;
    if (IsFromFarSide(Bottom))
        edges.bottom = area.height() - edges.bottom;
    return edges.ToRect();
}

bool CDimensionalRect::HasAnyValue() const
{
    return std::any_of(values.begin(), values.end(), [](const CDimensionalValue& value) { return value.IsGiven(); });
}

bool CDimensionalRect::IsAllZero() const
{
    return std::all_of(values.begin(), values.end(),
        [](const CDimensionalValue& value) { return value.GetValue() == 0; });
}

void CDimensionalRect::ConvertToTwips(const QmPainter* painter)
{
    for (int side = 0; side < 4; ++side)
        values[side].ConvertToTwips(painter, DirectionOf(side));
}
