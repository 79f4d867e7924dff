#include "base/time/CCurrency.h"

#include "base/strings/Digits.h"
#include "base/text/WhiteSpace.h"

#include <QLocale>
#include <QRegularExpression>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>

namespace {

constexpr char16_t number = u'N';
constexpr char16_t symbol = u'S';

// In these patterns N stands for the number and S for the currency symbol.
constexpr const char16_t* positiveOrders[] = {u"SN", u"NS", u"S N", u"N S"};
// clang-format off
constexpr const char16_t* negativeOrders[] = {
    u"(SN)", u"-SN", u"S-N", u"SN-", u"(NS)", u"-NS", u"N-S", u"NS-",
    u"-N S", u"-S N", u"N S-", u"S N-", u"S -N", u"N- S", u"(S N)", u"(N S)",
};
// clang-format on

template<std::size_t count> const char16_t* OrderOf(const char16_t* const (&orders)[count], int order)
{
    return orders[order >= 0 && order < static_cast<int>(count) ? order : 0];
}

QString SeparatorText(ZnChar separator)
{
    return separator ? QString(QChar(separator)) : QString();
}

// A plain decimal text, split into its sign, whole part and decimals.
struct DecimalText
{
    bool negative;
    QString whole;
    QString fraction;

    // Rounds halves away from zero.
    void RoundTo(int decimals)
    {
        const bool up = fraction.size() > decimals && fraction.at(decimals) >= '5';
        fraction = fraction.leftJustified(decimals, '0', true);
        if (!up)
            return;
        QString digits = '0' + whole + fraction;
        int at = digits.size() - 1;
        for (; digits.at(at) == '9'; --at)
            digits[at] = '0';
        digits[at] = QChar(digits.at(at).unicode() + 1);
        whole = digits.left(digits.size() - decimals);
        fraction = digits.right(decimals);
    }

    void DropLeadingZeros()
    {
        int zeros = 0;
        while (zeros < whole.size() && whole.at(zeros) == '0')
            ++zeros;
        whole.remove(0, zeros);
    }

    bool IsZero() const { return whole.isEmpty() && fraction.count('0') == fraction.size(); }
};

bool Read(const QString& text, DecimalText& out)
{
    static const QRegularExpression plain(QStringLiteral("^(-?)([0-9]*)(?:\\.([0-9]*))?$"));
    const auto match = plain.match(text);
    out = {match.capturedLength(1) > 0, match.captured(2), match.captured(3)};
    return match.hasMatch() && !(out.whole.isEmpty() && out.fraction.isEmpty());
}

// Splits an amount into exactly four decimals and a whole part of at least one digit.
DecimalText PartsOf(CCurrency amount)
{
    const bool negative = amount.GetValue() < 0;
    const QString digits = QString::number(amount.GetValue()).mid(negative ? 1 : 0).rightJustified(5, '0');
    return {negative, digits.left(digits.size() - 4), digits.right(4)};
}

// Returns the multiple of unit next to value: the one away from zero when away is true, and else the one toward zero.
std::int64_t NextMultiple(std::int64_t value, std::int64_t unit, bool away)
{
    const std::int64_t rest = value % unit;
    const std::int64_t inner = value - rest;
    // When the outer multiple would overflow, the inner one is taken.
    const bool fits =
        rest > 0 ? inner < CCurrency::Null - unit : inner > std::numeric_limits<std::int64_t>::min() + unit;
    return away && rest != 0 && fits ? inner + (rest > 0 ? unit : -unit) : inner;
}

enum class Rounding { Up, Down, TowardZero, HalfAway };

CCurrency Rounded(CCurrency amount, std::int64_t unit, Rounding rounding)
{
    if (amount.IsNull() || unit == 0)
        return amount;
    const std::int64_t value = amount.GetValue();
    const std::int64_t rest = std::abs(value % unit);
    const bool away = rounding == Rounding::Up     ? value > 0
                      : rounding == Rounding::Down ? value < 0
                                                   : rounding == Rounding::HalfAway && rest >= unit - rest;
    return CCurrency(NextMultiple(value, unit, away));
}

std::int64_t UnitOf(int decimals)
{
    constexpr std::int64_t units[] = {1000, 100, 10, 1};
    return decimals >= 1 && decimals <= 4 ? units[decimals - 1] : CCurrency::Scale;
}

std::int64_t UnitOfStep(double step)
{
    constexpr double limit = 9e14;
    return std::fabs(step) < limit ? std::llround(std::fabs(step) * CCurrency::Scale) : 0;
}

class CCurrencyParser
{
public:
    CCurrencyParser(ZnChar decimalPoint, ZnChar groupSeparator)
        : m_decimalPoint(decimalPoint), m_groupSeparator(groupSeparator)
    {
    }

    CCurrency Parse(const ZnChar* text, const ZnChar** end)
    {
        const ZnChar* at = text ? text : u"";
        SkipSpaces(&at);
        const bool negative = *at == '-';
        if (*at == '-' || *at == '+')
            ++at;
        while (*at && Take(*at))
            ++at;
        if (end)
            *end = text ? at : nullptr;
        const std::uint64_t value = GetTenThousandths();
        return CCurrency(static_cast<std::int64_t>(negative ? 0 - value : value));
    }

private:
    // False for a character that ends the number.
    bool Take(ZnChar character)
    {
        if (IsDigit(character)) {
            m_digits = m_digits * 10 + (character - '0');
            if (m_decimals >= 0)
                ++m_decimals;
            return true;
        }
        if (IsDecimalPoint(character)) {
            m_decimals = 0;
            return true;
        }
        return character == m_groupSeparator;
    }

    bool IsDecimalPoint(ZnChar character) const
    {
        return m_decimalPoint ? character == m_decimalPoint : character == '.' || character == ',';
    }

    std::uint64_t GetTenThousandths() const
    {
        std::uint64_t value = m_digits;
        int decimals = std::max(m_decimals, 0);
        for (; decimals < 4; ++decimals)
            value *= 10;
        for (; decimals > 4; --decimals)
            value /= 10;
        return value;
    }

    ZnChar m_decimalPoint;
    ZnChar m_groupSeparator;
    // All digits read so far as one number, which wraps at 64 bits.
    std::uint64_t m_digits = 0;
    // The number of decimals read; -1 until the decimal point has been seen.
    int m_decimals = -1;
};

} // namespace

CurrencyFormat CurrencyFormat::OfUser()
{
    // The sign stands before the number, wherever the symbol is.
    constexpr int negativeOrders[] = {1, 5, 12, 8};
    const QLocale locale;
    const QString sample = locale.toCurrencyString(1.0, QStringLiteral("$"), 0);
    const bool spaced =
        std::any_of(sample.cbegin(), sample.cend(), [](QChar character) { return character.isSpace(); });
    const CNumberSeparators& separators = GetNumberSeparators();

    CurrencyFormat format;
    format.decimalPoint = SeparatorText(separators.qtDecimalPoint);
    format.groupSeparator = SeparatorText(separators.qtGroupSeparator);
    format.symbol = locale.currencySymbol();
    format.positiveOrder = (sample.startsWith('$') ? 0 : 1) + (spaced ? 2 : 0);
    format.negativeOrder = negativeOrders[format.positiveOrder];
    return format;
}

QCString FormatCurrencyText(const QString& text, const CurrencyFormat* given)
{
    constexpr int maxLength = 63;
    const CurrencyFormat format = given ? *given : CurrencyFormat::OfUser();
    DecimalText amount;
    if (!Read(text, amount))
        return text;
    amount.RoundTo(std::clamp(format.decimals, 0, maxLength));
    amount.DropLeadingZeros();
    const bool negative = amount.negative && !amount.IsZero();

    const bool pairs = format.grouping > 9;
    QString digits = amount.whole.isEmpty() && (format.leadingZero || amount.fraction.isEmpty()) ? QStringLiteral("0")
                                                                                                 : amount.whole;
    digits = GroupDigits(digits, format.groupSeparator, pairs ? format.grouping / 10 : format.grouping,
        pairs ? format.grouping % 10 : format.grouping);
    if (!amount.fraction.isEmpty())
        digits += format.decimalPoint + amount.fraction;

    QString out;
    for (const char16_t* at = negative ? OrderOf(negativeOrders, format.negativeOrder)
                                       : OrderOf(positiveOrders, format.positiveOrder);
         *at; ++at)
        out += *at == number ? digits : *at == symbol ? format.symbol : QString(QChar(*at));
    return out.size() > maxLength ? text : out.trimmed();
}

QCString CCurrency::Format(const ZnChar* spec) const
{
    if (IsNull())
        return {};
    return spec ? FormatNumberSpec(spec, ToDouble()) : FormatCurrencyText(ToText());
}

QCString CCurrency::FormatCurrency(const CurrencyFormat& format) const
{
    return IsNull() ? QCString() : FormatCurrencyText(ToText(), &format);
}

QCString CCurrency::ToText() const
{
    if (IsNull())
        return {};
    if (m_value == 0)
        return QStringLiteral("0");
    DecimalText text = PartsOf(*this);
    text.DropLeadingZeros();
    return (text.negative ? QStringLiteral("-") : QString()) + text.whole + '.' + text.fraction;
}

void CCurrency::ToPlainText(ZnChar* buffer, const ZnChar* bufferEnd) const
{
    if (buffer >= bufferEnd)
        return;
    const QString text = ToText().left(static_cast<int>(bufferEnd - buffer) - 1);
    std::copy_n(ToZnChars(text), text.size() + 1, buffer);
}

QCString CCurrency::FormatWithSpec(const CNumberFormatSpec& spec) const
{
    if (IsNull())
        return {};
    const CNumberSeparators& known = GetNumberSeparators();
    const auto separator = [&spec](const QString& given, ZnChar crt, ZnChar qt, char other) {
        if (!given.isEmpty())
            return given.left(1);
        return spec.flags & CNumberFormat::FromCrt  ? SeparatorText(crt)
               : spec.flags & CNumberFormat::FromQt ? SeparatorText(qt)
                                                    : QString(QLatin1Char(other));
    };
    const QString point = separator(spec.decimalPoint, known.crtDecimalPoint, known.qtDecimalPoint, '.');

    const bool all = spec.decimals < 0 || spec.decimals >= 4;
    const DecimalText text = PartsOf(all ? *this : GetRounded(spec.decimals));
    QString digits = text.whole;
    if (spec.flags & CNumberFormat::Group)
        digits = GroupDigits(digits,
            separator(spec.groupSeparator, known.crtThousandsSeparator, known.qtGroupSeparator, ','));
    constexpr int mostDecimals = 60;
    QString decimals =
        text.fraction.leftJustified(spec.decimals < 0 ? 4 : std::min(spec.decimals, mostDecimals), '0', true);
    while ((spec.flags & CNumberFormat::TrimZeros) && decimals.endsWith('0'))
        decimals.chop(1);
    return (text.negative ? QStringLiteral("-") : QString()) + digits
           + (decimals.isEmpty() ? QString() : point + decimals);
}

CCurrency CCurrency::GetRoundedUp(int decimals) const
{
    return Rounded(*this, UnitOf(decimals), Rounding::Up);
}
CCurrency CCurrency::GetTruncated(int decimals) const
{
    return Rounded(*this, UnitOf(decimals), Rounding::TowardZero);
}
CCurrency CCurrency::GetRounded(int decimals) const
{
    return Rounded(*this, UnitOf(decimals), Rounding::HalfAway);
}
CCurrency CCurrency::GetRoundedUpTo(double step) const
{
    return Rounded(*this, UnitOfStep(step), Rounding::Up);
}
CCurrency CCurrency::GetTruncatedTo(double step) const
{
    return Rounded(*this, UnitOfStep(step), Rounding::TowardZero);
}
CCurrency CCurrency::GetRoundedTo(double step) const
{
    return Rounded(*this, UnitOfStep(step), Rounding::HalfAway);
}
CCurrency CCurrency::GetFlooredTo(double step) const
{
    return Rounded(*this, UnitOfStep(step), Rounding::Down);
}

int CCurrency::GetDecimals() const
{
    if (IsNull())
        return 0;
    int decimals = 4;
    for (std::int64_t value = m_value; decimals > 0 && value % 10 == 0; value /= 10)
        --decimals;
    return decimals;
}

CCurrency ParseCurrencyText(const ZnChar* text, const ZnChar** end)
{
    return ParseCurrencyTextWith(text, GetDecimalPointCRT(), GetThousandsSeparatorCRT(), end);
}

CCurrency ParseCurrencyTextPlain(const ZnChar* text, const ZnChar** end)
{
    return ParseCurrencyTextWith(text, 0, 0, end);
}
CCurrency ParseCurrencyTextC(const ZnChar* text, const ZnChar** end)
{
    return ParseCurrencyTextWith(text, '.', ',', end);
}

CCurrency ParseCurrencyTextLocale(const ZnChar* text, const ZnChar** end)
{
    return ParseCurrencyTextWith(text, GetNumberSeparators().qtDecimalPoint, GetNumberSeparators().qtGroupSeparator,
        end);
}

CCurrency ParseCurrencyTextWith(const ZnChar* text, ZnChar decimalPoint, ZnChar groupSeparator, const ZnChar** end)
{
    return CCurrencyParser(decimalPoint, groupSeparator).Parse(text, end);
}
