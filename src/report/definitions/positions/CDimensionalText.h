#pragma once

#include "base/strings/QCString.h"
#include "paint/measures/CDimensionalValue.h"
#include "report/definitions/expressions/CDefinitionSource.h"

// Positions and sizes as a definition writes them: "100", "Twips 20", "(Width * 2)". A unit word stands before its
// number; at the start of several values it is the unit of all.
//
// In all these classes, Parse reads as far as it understands and returns that position; values that it didn't reach
// stay not given. Resolve compiles the expressions for the source's print object and returns the values.

// Returns the unit for a word such as "LoMetric", "Twips" or "%"; nothing for any other word.
std::optional<MeasureUnit> FindMeasureUnit(QStringView word);

// One length: a number or an expression in parentheses, with its unit.
class CDimensionalText
{
public:
    CDimensionalText() = default;
    explicit CDimensionalText(const CDimensionalValue& value) : m_value(value) {}
    CDimensionalText(int number, MeasureUnit unit) : m_value(number, unit) {}

    // A plain number leaves an expression that was read before in force.
    const ZnChar* Parse(const ZnChar* text, const CDefinitionSource& source,
        MeasureUnit defaultUnit = MeasureUnit::TenthMillimetres);
    const CDimensionalValue& Resolve(const CDefinitionSource& source) const;
    void Clear() { *this = {}; }

    // The expression as it was written; empty for a plain number.
    const QCString& GetText() const { return m_text; }
    bool HasText() const { return !m_text.isEmpty(); }
    bool IsSet() const { return HasText() || m_value.IsGiven(); }
    // Number and unit as they were read.
    const CUnitValue& GetMeasure() const { return m_value; }

private:
    QCString m_text;
    // Compiling an expression adds relations between objects, so the result is kept and compiled once for each object.
    mutable CDimensionalValue m_value;
    mutable const CPrintObject* m_resolvedFor = nullptr;
};

// One value that counts for both directions.
class CDimensionalTextPair
{
public:
    const ZnChar* Parse(const ZnChar* text, const CDefinitionSource& source);
    CMeasurePair Resolve(const CDefinitionSource& source) const
    {
        return {horizontal.Resolve(source), vertical.Resolve(source)};
    }
    void Clear() { *this = {}; }

    bool IsSet() const { return horizontal.IsSet() || vertical.IsSet(); }
    bool IsEmpty() const { return !IsSet(); }
    bool HasText() const { return horizontal.HasText() || vertical.HasText(); }

    CDimensionalText horizontal;
    CDimensionalText vertical;
};

// Four margins, in the order left, top, right, bottom.
class CDimensionalTextQuad
{
public:
    const ZnChar* Parse(const ZnChar* text, const CDefinitionSource& source);
    // The flags of the result are all clear.
    CDimensionalRect Resolve(const CDefinitionSource& source) const;
    void Clear() { *this = {}; }

    bool IsSet() const;

    std::array<CDimensionalText, 4> texts;
};

// A rectangle: "10 10 Size 300 200", "FromRight 100 0 FromRight 0 BottomSize 50".
class CDimensionalTextRect
{
public:
    const ZnChar* Parse(const ZnChar* text, const CDefinitionSource& source);
    CDimensionalRect Resolve(const CDefinitionSource& source) const;
    void Clear() { *this = {}; }

    bool IsSet() const { return edges.IsSet(); }

    CDimensionalTextQuad edges;
    // Bits of CDimensionalRect::Flag.
    std::array<int, 4> flags{};

private:
    const ZnChar* ParseKeywords(const ZnChar* text, CDimensionalRect::Side side);
};
