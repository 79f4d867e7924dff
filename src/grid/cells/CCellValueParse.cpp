#include "grid/cells/CCellValue.h"

#include "base/time/CCurrency.h"
#include "base/time/CDateEntry.h"
#include "expression/parser/CExpressionBasicParse.h"
#include "expression/values/CFraction.h"
#include "expression/values/DoubleText.h"
#include "grid/cells/TypedTexts.h"

#include <cstdlib>

namespace {

using Result = CCellValue::ParseResult;

// Calls the action with a 0 of the type in which the kind keeps its number and its range.
template<class Action> auto WithNumberType(CellKind kind, Action action) -> decltype(action(0))
{
    switch (kind) {
    case CellKind::Byte: return action(quint8());
    case CellKind::Short: return action(qint16());
    case CellKind::UShort:
    case CellKind::Char: return action(quint16());
    case CellKind::Integer: return action(qint32());
    case CellKind::UInteger: return action(quint32());
    case CellKind::Int64: return action(qint64());
    case CellKind::UInt64: return action(quint64());
    case CellKind::Float: return action(float());
    case CellKind::Double:
    case CellKind::Decimal: return action(double());
    default: return {};
    }
}

Result CheckRange(const CCellValue& value)
{
    return value.IsOutOfRange() ? Result::OutOfRange : Result::Ok;
}

template<class Number> Result ParseExpression(CCellValue& value)
{
    using Wide = std::conditional_t<std::is_floating_point_v<Number>, double, std::conditional_t<sizeof(Number) == 8, std::int64_t, int>>;
    Wide number = 0;
    const CTypedValuePtr target(&number);
    CExpressionBasicParse parser;
    parser.SetExpectedType(target.type);
    const ZnChar* position = value.text.GetWideBuffer();
    const CExpressionHolder expression = parser.ParseText(&position, true);
    if (!expression || !expression->EvaluateAs(target))
        return Result::BadExpression;
    value.SetValue(static_cast<Number>(number));
    return std::is_floating_point_v<Number> ? CheckRange(value) : Result::Ok;
}

// Whether all of the text was a number.
template<class Number> bool ReadNumber(const QCString& text, int radix, Number& number)
{
    const ZnChar* end = nullptr;
    if constexpr (std::is_floating_point_v<Number>) {
        number = static_cast<Number>(ParseDoubleAutoSeparator(text.GetWideBuffer(), &end));
    } else if constexpr (sizeof(Number) == 8) {
        const QByteArray digits = text.toLatin1();
        char* rest = nullptr;
        number = static_cast<Number>(std::strtoll(digits.constData(), &rest, radix));
        return *rest == 0;
    } else {
        number = static_cast<Number>(WideToLong(text.GetWideBuffer(), &end, radix));
    }
    return *end == 0;
}

template<class Number> Result ParseNumber(CCellValue& value)
{
    const bool isByte = value.GetKind() == CellKind::Byte;
    if (value.flags & CellFlag::Expression && !isByte)
        return ParseExpression<Number>(value);
    if (std::is_integral_v<Number> && std::is_signed_v<Number> && value.flags & CellFlag::ListInput && value.IsListBound())
        return CheckRange(value);

    Number number = 0;
    const bool isComplete = ReadNumber(value.text, value.GetRadix(), number);
    value.SetValue(number);
    return isComplete ? CheckRange(value) : isByte ? Result::NotANumber : Result::Ok;
}

std::optional<COleDateTime> ReadDateWithin(const QString& text, const CCellBlock* range)
{
    const auto limit = [range](int place) { return range->Get<double>(place) != 0 ? COleDateTime(range->Get<double>(place)) : COleDateTime(); };
    CDateEntry entry;
    if (range)
        entry.limits = {limit(0), limit(1), -1, true};
    return entry.ParseInRange(text) ? std::optional(entry.value) : std::nullopt;
}

std::optional<COleDateTime> ReadDate(CCellValue& value)
{
    if (value.flags & CellFlag::PlainDate)
        return ReadDateWithin(value.text, nullptr);
    if (value.flags & CellFlag::RangeTest)
        return ReadDateWithin(value.text, &value.GetRange());
    if (COleDateTime date; date.ParseDateTime(value.text))
        return date;
    const auto date = ParseShortDate(value.text, QDateTime::currentDateTime());
    if (date && IsWeekText(value.text))
        value.text = date->Format(u"%d/%m/%Y");
    return date;
}

Result ParseDate(CCellValue& value)
{
    const auto date = value.text.isEmpty() ? COleDateTime() : ReadDate(value);
    if (!date)
        return Result::NotADate;
    value.SetValue(date->GetOleDate());
    return Result::Ok;
}

Result ParseColour(CCellValue& value)
{
    auto colour = value.GetValue<quint32>();
    if (!ParseColourText(value.text, colour))
        return Result::NotAColour;
    value.SetValue(colour);
    return Result::Ok;
}

void ParseFraction(CCellValue& value)
{
    CFraction fraction(value.GetValue<int>(0), value.GetValue<unsigned>(1));
    fraction.Parse(value.text.GetWideBuffer());
    value.SetValue(fraction.GetNumerator(), 0);
    value.SetValue(fraction.GetDenominator(), 1);
}

} // namespace

bool CCellValue::IsOutOfRange() const
{
    if (!flags.testFlag(CellFlag::RangeTest) || m_kind == CellKind::Decimal)
        return false;
    return WithNumberType(m_kind, [this](auto zero) {
        using Number = decltype(zero);
        return GetValue<Number>() < m_range.Get<Number>(0) || GetValue<Number>() > m_range.Get<Number>(1);
    });
}

CCellValue::ParseResult CCellValue::ParseText()
{
    switch (m_kind) {
    case CellKind::Date:
        return ParseDate(*this);
    case CellKind::Colour:
        return ParseColour(*this);
    case CellKind::Char:
        SetValue<quint16>(*text.GetWideBuffer());
        return CheckRange(*this);
    case CellKind::ListValue:
        if (text.isEmpty())
            SetValue(0);
        return Result::Ok;
    case CellKind::Currency:
        SetValue(ParseCurrencyText(text.GetWideBuffer()).GetValue());
        return Result::Ok;
    case CellKind::Fraction:
        if (!flags.testFlag(CellFlag::Expression))
            ParseFraction(*this);
        return Result::Ok;
    default:
        return WithNumberType(m_kind, [this](auto zero) { return ParseNumber<decltype(zero)>(*this); });
    }
}
