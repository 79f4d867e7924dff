#include "report/definitions/positions/CDimensionalText.h"

#include "base/text/NumberText.h"
#include "base/text/WhiteSpace.h"

#include <algorithm>
#include <functional>

namespace {

class CDimensionFromExpression : public CDimensionalExpression
{
public:
    explicit CDimensionFromExpression(CExpressionHolder expression) : m_expression(std::move(expression)) {}

    std::optional<int> Evaluate() const override
    {
        int number = 0;
        return m_expression->EvaluateAs(&number) ? std::optional(number) : std::nullopt;
    }

private:
    CExpressionHolder m_expression;
};

const ZnChar* SkipWhiteSpace(const ZnChar* text)
{
    SkipAsciiSpaces(&text);
    return text;
}

// If a unit word stands at the position, moves past it and returns its unit; else returns the given unit.
MeasureUnit TakeUnit(const ZnChar** position, MeasureUnit otherwise)
{
    const ZnChar* end = *position;
    while (*end && !IsWhiteSpace(*end))
        ++end;
    const std::optional<MeasureUnit> unit = FindMeasureUnit(QStringView(*position, end));
    if (unit)
        *position = SkipWhiteSpace(end);
    return unit.value_or(otherwise);
}

bool TakePrefix(const ZnChar** position, QStringView prefix)
{
    if (!QStringView(*position).startsWith(prefix))
        return false;
    *position += prefix.size();
    return true;
}

// Like CDimensionalText::Parse, but when no value follows it clears the value and returns false.
bool TakeValue(const ZnChar** position, CDimensionalText& value, const CDefinitionSource& source, MeasureUnit unit)
{
    const ZnChar* const start = SkipWhiteSpace(*position);
    const ZnChar* number = start;
    TakeUnit(&number, unit);
    *position = value.Parse(start, source, unit);
    if (*position == number)
        value.Clear();
    return *position != number;
}

} // namespace

std::optional<MeasureUnit> FindMeasureUnit(QStringView word)
{
    static constexpr std::pair<QStringView, MeasureUnit> units[] = {
        {u"LoMetric", MeasureUnit::TenthMillimetres},
        {u"HiMetric", MeasureUnit::HundredthMillimetres},
        {u"LoEnglish", MeasureUnit::HundredthInches},
        {u"HiEnglish", MeasureUnit::ThousandthInches},
        {u"Twips", MeasureUnit::Twips},
        {u"Character", MeasureUnit::CharacterEighths},
        {u"WholeChar", MeasureUnit::Characters},
        {u"Percentage", MeasureUnit::Percentage},
        {u"%", MeasureUnit::Percentage},
    };
    for (const auto& [name, unit] : units) {
        if (name == word)
            return unit;
    }
    return std::nullopt;
}

const ZnChar* CDimensionalText::Parse(const ZnChar* text, const CDefinitionSource& source, MeasureUnit defaultUnit)
{
    const ZnChar* at = SkipWhiteSpace(text);
    if (!*at)
        return text;
    m_value.unit = TakeUnit(&at, defaultUnit);

    if (*at != '(') {
        const ZnChar* end = at;
        const int number = WideToLong(at, &end);
        if (end != at)
            m_value.value = number;
        return end;
    }

    CDefinitionSource reading = source;
    reading.flags = CDefinitionSource::WithoutObjects;
    const ZnChar* end = at;
    if (!reading.Compile(&end))
        return at;
    m_text = QCString(at, static_cast<int>(end - at));
    m_value.SetExpression(nullptr);
    return end;
}

const CDimensionalValue& CDimensionalText::Resolve(const CDefinitionSource& source) const
{
    if (!HasText() || (m_value.HasExpression() && m_resolvedFor == source.object))
        return m_value;
    m_resolvedFor = source.object;
    const CExpressionHolder expression = source.Compile(m_text);
    m_value.SetExpression(expression ? new CDimensionFromExpression(expression) : nullptr);
    return m_value;
}

const ZnChar* CDimensionalTextPair::Parse(const ZnChar* text, const CDefinitionSource& source)
{
    Clear();
    const ZnChar* at = SkipWhiteSpace(text);
    if (!*at)
        return text;
    const MeasureUnit unit = TakeUnit(&at, MeasureUnit::TenthMillimetres);
    TakeValue(&at, horizontal, source, unit);
    vertical = horizontal;
    return at;
}

const ZnChar* CDimensionalTextQuad::Parse(const ZnChar* text, const CDefinitionSource& source)
{
    Clear();
    const ZnChar* at = SkipWhiteSpace(text);
    if (!*at)
        return text;
    const MeasureUnit unit = TakeUnit(&at, MeasureUnit::TenthMillimetres);
    for (CDimensionalText& value : texts) {
        if (!TakeValue(&at, value, source, unit))
            break;
    }
    return at;
}

CDimensionalRect CDimensionalTextQuad::Resolve(const CDefinitionSource& source) const
{
    CDimensionalRect rect;
    for (std::size_t side = 0; side < texts.size(); ++side)
        rect.values[side] = texts[side].Resolve(source);
    return rect;
}

bool CDimensionalTextQuad::IsSet() const
{
    return std::any_of(texts.begin(), texts.end(), std::mem_fn(&CDimensionalText::IsSet));
}

const ZnChar* CDimensionalTextRect::ParseKeywords(const ZnChar* text, CDimensionalRect::Side side)
{
    using Rect = CDimensionalRect;
    const ZnChar* at = SkipWhiteSpace(text);
    if (side == Rect::Right && TakePrefix(&at, u"Size")) {
        flags[Rect::Right] |= Rect::DimIsSize;
        flags[Rect::Bottom] |= Rect::DimIsSize;
        at = SkipWhiteSpace(at);
    }
    // Whichever side the word names, it means the far one.
    if (TakePrefix(&at, u"FromRight") || TakePrefix(&at, u"FromBottom") || TakePrefix(&at, u"FromLeft")
        || TakePrefix(&at, u"FromTop"))
        flags[side] |= Rect::DimFromFarSide;
    const bool isWidth = side == Rect::Right && TakePrefix(&at, u"RightSize");
    const bool isHeight = side == Rect::Bottom && (TakePrefix(&at, u"BottomSize") || TakePrefix(&at, u"Size"));
    if (isWidth || isHeight)
        flags[side] |= Rect::DimIsSize;
    return at;
}

const ZnChar* CDimensionalTextRect::Parse(const ZnChar* text, const CDefinitionSource& source)
{
    Clear();
    const ZnChar* at = SkipWhiteSpace(text);
    if (!*at)
        return text;
    const MeasureUnit unit = TakeUnit(&at, MeasureUnit::TenthMillimetres);
    for (const auto side :
        {CDimensionalRect::Left, CDimensionalRect::Top, CDimensionalRect::Right, CDimensionalRect::Bottom}) {
        at = ParseKeywords(at, side);
        if (!TakeValue(&at, edges.texts[side], source, unit))
            break;
    }
    return at;
}

CDimensionalRect CDimensionalTextRect::Resolve(const CDefinitionSource& source) const
{
    CDimensionalRect rect = edges.Resolve(source);
    rect.flags = flags;
    return rect;
}
