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
    // Returns nothing when the expression doesn't evaluate to a whole number.
    virtual std::optional<int> Evaluate() const = 0;
};

// A coordinate or length of a report definition: a number in a unit, or an expression
// that yields the number.
class CDimensionalValue : public CUnitValue
{
public:
    // Every length is limited to this, in any unit, before and after a conversion. It is far beyond any paper size, yet
    // sums of lengths still fit an int.
    static constexpr int MaxLength = 1 << 21;

    CDimensionalValue() : CUnitValue{0, MeasureUnit::NotGiven} {}
    CDimensionalValue(int number, MeasureUnit numberUnit) : CUnitValue{number, numberUnit} {}
    explicit CDimensionalValue(const CUnitValue& measure) : CUnitValue(measure) {}

    void Clear() { *this = {}; }
    void SetExpression(CReferencePtr<CDimensionalExpression> expression) { m_expression = std::move(expression); }
    bool HasExpression() const { return static_cast<bool>(m_expression); }

    // Returns the expression's result, or the stored number when there is no result, limited to MaxLength.
    int GetValue() const;
    CUnitValue Evaluate() const { return {GetValue(), unit}; }

    // These convert the length into the unit `to`. A length that was not given converts to 0.
    int ToDevice(const CPrintContext* context, MeasureUnit to, Qt::Orientation direction) const;
    int ToDeviceOnPainter(const QmPainter* painter, MeasureUnit to, Qt::Orientation direction) const;

    // Converts the stored number in place. Expressions and percentages stay as they are, and so do characters when
    // there is no painter. Pixels are measured on the screen when there is no painter.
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
    // The unit OfContext means pixels when the context has a painter, and tenths of a millimetre otherwise.
    QPoint ToDevicePoint(const CPrintContext* context, MeasureUnit to) const;
    QSize ToDeviceSize(const CPrintContext* context, MeasureUnit to) const;
};

// A rectangle of a report definition. Right and bottom are exclusive edges.
class CDimensionalRect
{
public:
    enum Side { Left, Top, Right, Bottom };
    enum Flag {
        // The coordinate is measured from the right or bottom edge of the available area.
        DimFromFarSide = 1,
        // The value for Right is a width, or the value for Bottom a height, instead of a coordinate.
        DimIsSize = 2,
    };

    std::array<CDimensionalValue, 4> values;
    std::array<int, 4> flags{};

    // Each side keeps its unit; a side without a unit gets tenths of a millimetre.
    void SetFromRect(const QRect& rect);
    void SetFromRectWithUnit(const QRect& rect, MeasureUnit unit);
    // Copies the four values and leaves the flags as they are.
    void SetValuesFrom(const CDimensionalRect& other) { values = other.values; }

    // Both give the rectangle in its own units. EvaluateToRect ignores the flags, and ToRect applies only DimIsSize.
    QRect EvaluateToRect() const;
    QRect ToRect() const;
    // These convert into the unit `to`, with OfContext as for CMeasurePair. Only ToDeviceRectInParent applies the
    // flags; `area` is the size of the parent.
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
