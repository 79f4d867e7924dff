#include "grid/cells/CCellValue.h"

#include "base/text/CNumberSeparators.h"
#include "base/text/NumberText.h"
#include "base/time/CCurrency.h"
#include "base/time/CDateEntry.h"
#include "expression/parser/CExpressionBasicParse.h"
#include "expression/values/CFraction.h"
#include "expression/values/DoubleText.h"
#include "grid/cells/TypedTexts.h"

#include <cerrno>
#include <cmath>
#include <cstdlib>
#include <limits>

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

// Returns the number in the narrower type, or none when it doesn't fit there.
template<class Number, class Wide> std::optional<Number> Narrow(Wide wide)
{
    using Limits = std::numeric_limits<Number>;
    bool fits = false;
    if constexpr (std::is_floating_point_v<Number>)
        fits = std::abs(wide) <= Limits::max();
    else
        fits = wide > 0 ? quint64(wide) <= quint64(Limits::max()) : qint64(wide) >= qint64(Limits::min());
    return fits ? std::optional(static_cast<Number>(wide)) : std::nullopt;
}

template<class Number> struct Reading
{
    // The number is missing when it doesn't fit its type.
    std::optional<Number> number;
    bool hasRest = false;
};

// Outside radix 10, a cell shows a negative number by its bits: 32 of them for an int, else 64.
template<class Number> std::optional<Number> NarrowBits(quint64 bits)
{
    if (std::is_same_v<Number, qint32> && bits <= std::numeric_limits<quint32>::max())
        return static_cast<Number>(bits);
    return Narrow<Number>(static_cast<qint64>(bits));
}

template<class Number> Reading<Number> ReadWholeNumber(const QString& text, int radix)
{
    const QByteArray digits = text.toLatin1();
    const bool isNegative = digits.trimmed().startsWith('-');
    char* rest = nullptr;
    std::optional<Number> number;
    errno = 0;
    if (isNegative)
        number = Narrow<Number>(std::strtoll(digits.constData(), &rest, radix));
    else if (std::is_signed_v<Number> && radix != 10)
        number = NarrowBits<Number>(std::strtoull(digits.constData(), &rest, radix));
    else
        number = Narrow<Number>(std::strtoull(digits.constData(), &rest, radix));
    return {errno == ERANGE ? std::nullopt : number, *rest != 0};
}

template<class Number> Reading<Number> ReadNumber(const CCellValue& value)
{
    if constexpr (std::is_floating_point_v<Number>)
        return {Narrow<Number>(ParseDoubleAutoSeparator(value.text.GetWideBuffer()))};
    else
        return ReadWholeNumber<Number>(value.text, value.GetRadix());
}

template<class Number> Result TakeEvaluated(CCellValue& value, const std::optional<Number>& number)
{
    if (!number)
        return Result::OutOfRange;
    value.SetValue(*number);
    return std::is_floating_point_v<Number> ? CheckRange(value) : Result::Ok;
}

template<class Number> Result ParseExpression(CCellValue& value)
{
    // An expression cuts whole numbers down to 32 signed bits, so a plain number is read without the expression parser.
    if constexpr (std::is_integral_v<Number>) {
        if (const auto plain = ReadWholeNumber<Number>(value.text, 10); !plain.hasRest && !value.text.isEmpty())
            return TakeEvaluated(value, plain.number);
    }
    using Whole = std::conditional_t<sizeof(Number) == 8, std::int64_t, int>;
    std::conditional_t<std::is_floating_point_v<Number>, double, Whole> wide = 0;
    const CTypedValuePtr target(&wide);
    CExpressionBasicParse parser;
    parser.SetExpectedType(target.type);
    const ZnChar* position = value.text.GetWideBuffer();
    const CExpressionHolder expression = parser.ParseText(&position, true);
    if (!expression || !expression->EvaluateAs(target))
        return Result::BadExpression;
    return TakeEvaluated(value, Narrow<Number>(wide));
}

template<class Number> Result ParseNumber(CCellValue& value)
{
    const bool isByte = value.GetKind() == CellKind::Byte;
    if (value.flags & CellFlag::Expression && !isByte)
        return ParseExpression<Number>(value);
    if (std::is_integral_v<Number> && std::is_signed_v<Number> && value.flags & CellFlag::ListInput
        && value.IsListBound())
        return CheckRange(value);

    const Reading<Number> reading = ReadNumber<Number>(value);
    if (!reading.number)
        return Result::OutOfRange;
    value.SetValue(*reading.number);
    return isByte && reading.hasRest ? Result::NotANumber : CheckRange(value);
}

std::optional<COleDateTime> ReadDateWithin(const QString& text, const CCellBlock* range)
{
    const auto limit = [range](int place) {
        return range->Get<double>(place) != 0 ? COleDateTime(range->Get<double>(place)) : COleDateTime();
    };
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
    // The full parser would take the number in "+2" or "W2" for a day of this month.
    if (COleDateTime date; !IsDayCountText(value.text) && !IsWeekText(value.text) && date.ParseDateTime(value.text))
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

Result ParseCurrency(CCellValue& value)
{
    // ParseCurrencyText wraps around on overflow, so the whole units are checked first.
    QString units = value.text.section(QChar(GetDecimalPointCRT()), 0, 0);
    units.remove(QChar(GetThousandsSeparatorCRT()));
    if (std::abs(WideToDouble(ToZnChars(units))) >= CCurrency::Null / CCurrency::Scale)
        return Result::OutOfRange;
    value.SetValue(ParseCurrencyText(value.text.GetWideBuffer()).GetValue());
    return Result::Ok;
}

Result ParseFraction(CCellValue& value)
{
    // CFraction::Parse cuts large numbers down to 32 bits, so the whole part and the numerator are checked first.
    for (const QString& term : value.text.section('/', 0, 0).split(' ')) {
        if (!ReadWholeNumber<qint32>(term, 10).number)
            return Result::OutOfRange;
    }
    CFraction fraction(value.GetValue<int>(0), value.GetValue<unsigned>(1));
    fraction.Parse(value.text.GetWideBuffer());
    value.SetValue(fraction.GetNumerator(), 0);
    value.SetValue(fraction.GetDenominator(), 1);
    return Result::Ok;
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
    case CellKind::Date: return ParseDate(*this);
    case CellKind::Colour: return ParseColour(*this);
    case CellKind::Char: SetValue<quint16>(*text.GetWideBuffer()); return CheckRange(*this);
    case CellKind::ListValue:
        if (text.isEmpty())
            SetValue(0);
        return Result::Ok;
    case CellKind::Currency: return ParseCurrency(*this);
    case CellKind::Fraction: return flags & CellFlag::Expression ? Result::Ok : ParseFraction(*this);
    default: return WithNumberType(m_kind, [this](auto zero) { return ParseNumber<decltype(zero)>(*this); });
    }
}
