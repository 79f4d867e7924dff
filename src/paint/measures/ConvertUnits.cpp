#include "paint/measures/ConvertUnits.h"

#include "paint/measures/CMetricsContext.h"

#include <QRect>

#include <optional>

namespace {

// One unit is numerator / denominator twips.
struct Ratio
{
    qint64 numerator;
    qint64 denominator;
};

constexpr int TwipsPerInch = 1440;
constexpr int HimetricsPerInch = 2540;

bool IsCharacterUnit(MeasureUnit unit)
{
    return unit == MeasureUnit::CharacterEighths || unit == MeasureUnit::Characters;
}

int CharacterSize(const CMetricsContext& context, Qt::Orientation direction)
{
    const QFontMetrics metrics = context.MakeFontMetrics();
    return direction == Qt::Horizontal ? metrics.averageCharWidth() : GetLineSpacing(metrics);
}

Ratio DeviceRatio(MeasureUnit unit, const CMetricsContext* context, Qt::Orientation direction)
{
    if (!context)
        return {1, 1};
    const int dpi = context->GetDpi(direction);
    if (unit == MeasureUnit::Pixels)
        return {TwipsPerInch, dpi};
    const int parts = unit == MeasureUnit::CharacterEighths ? 8 : 1;
    return {qint64(CharacterSize(*context, direction)) * TwipsPerInch, qint64(parts) * dpi};
}

// Returns nothing for NotGiven, OfContext and Percentage, which have no length.
std::optional<Ratio> TwipsPerUnit(MeasureUnit unit, const CMetricsContext* context, Qt::Orientation direction)
{
    switch (unit) {
    case MeasureUnit::Pixels:
    case MeasureUnit::CharacterEighths:
    case MeasureUnit::Characters: return DeviceRatio(unit, context, direction);
    case MeasureUnit::TenthMillimetres: return Ratio{567, 100};
    case MeasureUnit::HundredthMillimetres: return Ratio{567, 1000};
    case MeasureUnit::HundredthInches: return Ratio{TwipsPerInch, 100};
    case MeasureUnit::ThousandthInches: return Ratio{TwipsPerInch, 1000};
    case MeasureUnit::Twips: return Ratio{1, 1};
    default: return {};
    }
}

// Computes value * factor / divisor. For whole numbers, half the divisor is added first to round the result.
template<class Number> Number Scale(Number value, qint64 factor, qint64 divisor)
{
    if (divisor == 0)
        return 0;
    if constexpr (std::is_integral_v<Number>)
        return (value * factor + divisor / 2) / divisor;
    else
        return value * double(factor) / double(divisor);
}

template<class Number>
Number Convert(Number value, MeasureUnit from, MeasureUnit to, const CMetricsContext* context,
    Qt::Orientation direction)
{
    if (from == to)
        return value;
    if (from == MeasureUnit::CharacterEighths && to == MeasureUnit::Characters)
        return value / 8;
    if (from == MeasureUnit::Characters && to == MeasureUnit::CharacterEighths)
        return value * 8;

    const auto source = TwipsPerUnit(from, context, direction);
    if (!source)
        return value;
    const auto target = TwipsPerUnit(to, context, direction);
    if (!target || (!context && IsCharacterUnit(to)))
        return 0;
    const Number twips = Scale(value, source->numerator, source->denominator);
    return Scale(twips, target->denominator, target->numerator);
}

template<class Change> QRect ChangeEdges(const QRect& rect, Change change)
{
    const int left = change(rect.left(), Qt::Horizontal);
    const int top = change(rect.top(), Qt::Vertical);
    const int right = change(rect.left() + rect.width(), Qt::Horizontal);
    const int bottom = change(rect.top() + rect.height(), Qt::Vertical);
    return {left, top, right - left, bottom - top};
}

} // namespace

int ConvertUnits(int value, MeasureUnit from, MeasureUnit to, const CMetricsContext* context, Qt::Orientation direction)
{
    return static_cast<int>(Convert<qint64>(value, from, to, context, direction));
}

double ConvertUnitsF(double value, MeasureUnit from, MeasureUnit to, const CMetricsContext* context,
    Qt::Orientation direction)
{
    return Convert<double>(value, from, to, context, direction);
}

double CUnitValue::ConvertToDeviceDouble(const CMetricsContext* context, MeasureUnit to,
    Qt::Orientation direction) const
{
    return ConvertUnitsF(value, unit, to, context, direction);
}

int ConvertUnitsForPainter(int value, MeasureUnit from, MeasureUnit to, const QmPainter* painter,
    Qt::Orientation direction)
{
    const CMetricsContext context(painter);
    return ConvertUnits(value, from, to, &context, direction);
}

double ConvertUnitsFForPainter(double value, MeasureUnit from, MeasureUnit to, const QmPainter* painter,
    Qt::Orientation direction)
{
    const CMetricsContext context(painter);
    return ConvertUnitsF(value, from, to, &context, direction);
}

int ConvertUnitsForHolder(int value, MeasureUnit from, MeasureUnit to, const CPrintContext* context,
    Qt::Orientation direction)
{
    const CMetricsContext metrics(context);
    return ConvertUnits(value, from, to, &metrics, direction);
}

int ConvertUnitsForDevice(int value, MeasureUnit from, MeasureUnit to, QPaintDevice* device, Qt::Orientation direction)
{
    const CMetricsContext context(device);
    return ConvertUnits(value, from, to, &context, direction);
}

QRect ConvertRectUnits(const QRect& rect, MeasureUnit from, MeasureUnit to, const QmPainter* painter)
{
    return ChangeEdges(rect, [=](int edge, Qt::Orientation direction) {
        return ConvertUnitsForPainter(edge, from, to, painter, direction);
    });
}

bool MixesCharacterUnits(MeasureUnit a, MeasureUnit b)
{
    return IsCharacterUnit(a) != IsCharacterUnit(b);
}

int MulDiv(int value, int numerator, int denominator)
{
    if (denominator == 0)
        return -1;
    const qint64 product = qint64(value) * numerator;
    const qint64 half = std::abs(qint64(denominator)) / 2;
    return static_cast<int>((product < 0 ? product - half : product + half) / denominator);
}

QRect PixelsToHimetricRect(const QmPainter* painter, const QRect& rect)
{
    const CMetricsContext context(painter);
    return ChangeEdges(rect,
        [&](int edge, Qt::Orientation direction) { return MulDiv(edge, HimetricsPerInch, context.GetDpi(direction)); });
}

QRect HimetricToPixelsRect(const QmPainter* painter, const QRect& rect)
{
    const CMetricsContext context(painter);
    return ChangeEdges(rect,
        [&](int edge, Qt::Orientation direction) { return MulDiv(edge, context.GetDpi(direction), HimetricsPerInch); });
}
