#pragma once

#include "base/core/CReferenceObject.h"
#include "paint/measures/CUnitValue.h"

#include <QPoint>
#include <QRect>
#include <QSize>

#include <array>
#include <optional>

class QmPainter;
struct CPrintContext;

// A length that is computed while a report is laid out. Several values may share one.
class CDimensionalExpression : public CReferenceObject
{
public:
    // Nothing when it doesn't evaluate as a whole number.
    virtual std::optional<int> Evaluate() const = 0;
};

// A coordinate or length of a report definition: a number in a unit, or an expression
// that yields the number.
class CDimensionalValue : public CUnitValue
{
public:
    // In any unit, before and after a conversion: far beyond all paper, and sums still fit.
    static constexpr int MaxLength = 1 << 21;

    CDimensionalValue() : CUnitValue{0, MeasureUnit::NotGiven} {}
    CDimensionalValue(int number, MeasureUnit numberUnit) : CUnitValue{number, numberUnit} {}
    explicit CDimensionalValue(const CUnitValue& measure) : CUnitValue(measure) {}

    void Clear() { *this = {}; }
    void SetExpression(CReferencePtr<CDimensionalExpression> expression) { m_expression = std::move(expression); }
    bool HasExpression() const { return static_cast<bool>(m_expression); }

    // The expression's result, else the stored number; within MaxLength.
    int GetValue() const;
    CUnitValue Evaluate() const { return {GetValue(), unit}; }

    // 0 when no value was given.
    int ToDevice(const CPrintContext* context, MeasureUnit to, Qt::Orientation direction) const;
    int ToDeviceOnPainter(const QmPainter* painter, MeasureUnit to, Qt::Orientation direction) const;

    // Only a plain number; one in pixels or characters needs a painter.
    void ConvertToTwips(const QmPainter* painter, Qt::Orientation direction);

private:
    CReferencePtr<CDimensionalExpression> m_expression;
};

// A width and a height, or x and y.
struct CMeasurePair
{
    CDimensionalValue horizontal;
    CDimensionalValue vertical;

    QPoint EvaluateToPoint() const { return {horizontal.GetValue(), vertical.GetValue()}; }
    QSize EvaluateToSize() const { return {horizontal.GetValue(), vertical.GetValue()}; }
    // OfContext means pixels when the context has a painter, else tenths of a millimetre.
    QPoint ToDevicePoint(const CPrintContext* context, MeasureUnit to) const;
    QSize ToDeviceSize(const CPrintContext* context, MeasureUnit to) const;
};

// A rectangle of a report definition. Right and bottom are exclusive edges.
class CDimensionalRect
{
public:
    enum Side { Left, Top, Right, Bottom };
    enum Flag {
        // Measured from the far edge of the available area.
        DimFromFarSide = 1,
        // A width (right) or a height (bottom) in place of a coordinate.
        DimIsSize = 2,
    };

    std::array<CDimensionalValue, 4> values;
    std::array<int, 4> flags{};

    // Keeps units that are given; those that aren't become tenths of a millimetre.
    void SetFromRect(const QRect& rect);
    void SetFromRectWithUnit(const QRect& rect, MeasureUnit unit);
    // The values alone; the flags stay.
    void SetValuesFrom(const CDimensionalRect& other) { values = other.values; }

    // Without conversion and flags; ToRect applies the size flags.
    QRect EvaluateToRect() const;
    QRect ToRect() const;
    // In the unit, OfContext as for CMeasurePair. The second form applies the flags in a parent's area.
    QRect ToDeviceRect(const CPrintContext* context, MeasureUnit to) const;
    QRect ToDeviceRectInParent(const CPrintContext* context, MeasureUnit to, const QSize& area) const;

    bool HasAnyValue() const;
    bool IsUnset() const { return !HasAnyValue(); }
    bool IsAllZero() const;
    void ConvertToTwips(const QmPainter* painter);

private:
    bool IsSize(Side side) const { return flags[side] & DimIsSize; }
    bool IsFromFarSide(Side side) const { return flags[side] & DimFromFarSide; }
};
