#include "expression/values/CFraction.h"

#include "base/text/NumberText.h"
#include "expression/values/WideInteger.h"

#include <algorithm>
#include <limits>
#include <numeric>
#include <utility>

namespace {

constexpr Wide maxNumerator = std::numeric_limits<std::int32_t>::max();
constexpr Wide minNumerator = std::numeric_limits<std::int32_t>::min();
constexpr Wide maxDenominator = std::numeric_limits<std::uint32_t>::max();

Wide GreatestCommonDivisor(Wide a, Wide b)
{
    while (b != 0)
        a = std::exchange(b, a % b);
    return a;
}

bool Fits(Wide numerator, Wide denominator)
{
    return numerator >= minNumerator && numerator <= maxNumerator && denominator <= maxDenominator;
}

struct Terms
{
    Wide numerator;
    Wide denominator;
};

// Returns how often step can be added to start before the numerator or the denominator no longer fits.
Wide RoomFor(const Terms& start, const Terms& step)
{
    const Wide numerators = step.numerator ? (maxNumerator - start.numerator) / step.numerator : maxDenominator;
    const Wide denominators =
        step.denominator ? (maxDenominator - start.denominator) / step.denominator : maxDenominator;
    return std::min(numerators, denominators);
}

// Returns the nearest fraction that fits to a positive one that doesn't. It follows the continued fraction as far as
// the bounds allow, and then takes the better of the last two candidates.
Terms NearestThatFits(const Terms& value)
{
    Terms before{0, 1};
    Terms last{1, 0};
    Terms rest = value;
    while (rest.denominator != 0) {
        const Wide quotient = rest.numerator / rest.denominator;
        const Wide room = RoomFor(before, last);
        const Wide taken = std::min(quotient, room);
        const Terms next{before.numerator + taken * last.numerator, before.denominator + taken * last.denominator};
        if (taken < quotient) {
            const auto distance = [&value](const Terms& candidate) {
                return Absolute(candidate.numerator * value.denominator - candidate.denominator * value.numerator);
            };
            return distance(next) * last.denominator < distance(last) * next.denominator ? next : last;
        }
        before = std::exchange(last, next);
        rest = {rest.denominator, rest.numerator % rest.denominator};
    }
    return last;
}

CFraction FromWide(Wide numerator, Wide denominator)
{
    if (denominator == 0)
        return {};
    if (denominator < 0) {
        numerator = -numerator;
        denominator = -denominator;
    }
    if (!Fits(numerator, denominator)) {
        const Wide divisor = GreatestCommonDivisor(Absolute(numerator), denominator);
        numerator /= divisor;
        denominator /= divisor;
    }
    if (!Fits(numerator, denominator)) {
        if (Absolute(numerator) / denominator > maxNumerator)
            return {};
        const Terms nearest = NearestThatFits({Absolute(numerator), denominator});
        numerator = numerator < 0 ? -nearest.numerator : nearest.numerator;
        denominator = nearest.denominator;
    }
    return {static_cast<int>(numerator), static_cast<unsigned>(denominator)};
}

void SkipBlanks(const ZnChar** cursor)
{
    while (**cursor == ' ')
        ++*cursor;
}

// Reads the denominator; text points behind the '/'. Returns 0 when there are no digits.
Wide ParseDenominator(const ZnChar* text, const ZnChar** end)
{
    const int value = WideToLong(text, end);
    return value < 0 ? Wide(value) : Wide(WideToULong(text, end));
}

} // namespace

bool CFraction::IsInRange(std::int64_t low, std::uint64_t high) const
{
    return Wide(low) * m_denominator <= m_numerator && m_numerator <= Wide(high) * m_denominator;
}

int CFraction::GetFloor() const
{
    return GetQuotient() - (HasFraction() && m_numerator < 0 ? 1 : 0);
}

void CFraction::Reduce()
{
    if (IsNull() || m_numerator == 0)
        return;
    const auto divisor = std::gcd(std::int64_t(m_numerator), std::int64_t(m_denominator));
    m_numerator = static_cast<std::int32_t>(m_numerator / divisor);
    m_denominator = static_cast<std::uint32_t>(m_denominator / divisor);
}

const ZnChar* CFraction::Parse(const ZnChar* text)
{
    const ZnChar* at = text;
    const int first = WideToLong(text, &at);
    if (at == text) {
        *this = {};
        return text;
    }
    SkipBlanks(&at);
    if (*at == '/') {
        const Wide denominator = ParseDenominator(at + 1, &at);
        *this = FromWide(first, denominator);
        return at;
    }
    const int second = WideToLong(at, &at);
    SkipBlanks(&at);
    if (*at == '/') {
        const Wide denominator = ParseDenominator(at + 1, &at);
        *this = FromWide(first * denominator + (first < 0 ? -Wide(second) : Wide(second)), denominator);
        return at;
    }
    if (*at && first != 0)
        return text;
    *this = FromWide(Wide(first) + second, 1);
    return at;
}

QCString CFraction::ToText() const
{
    if (IsNull())
        return {};
    const QString numerator = QString::number(m_numerator);
    return m_denominator == 1 ? numerator : numerator + '/' + QString::number(m_denominator);
}

QCString CFraction::ToDecimalText() const
{
    return IsNull() ? QString() : QString::number(ToDouble(), 'f');
}

QCString CFraction::ToMixedText() const
{
    const auto size = Absolute(m_numerator);
    if (IsNull() || size < m_denominator)
        return ToText();
    const QString whole = QString::number(GetQuotient());
    if (IsWhole())
        return whole;
    return whole + ' ' + QString::number(static_cast<unsigned>(size % m_denominator)) + '/'
           + QString::number(m_denominator);
}

CFraction CFraction::operator-() const
{
    return FromWide(-Wide(m_numerator), m_denominator);
}

CFraction operator+(CFraction a, CFraction b)
{
    if (a.IsNull())
        return b;
    if (b.IsNull())
        return a;
    const Wide common = std::lcm(std::uint64_t(a.m_denominator), std::uint64_t(b.m_denominator));
    return FromWide(a.m_numerator * (common / a.m_denominator) + b.m_numerator * (common / b.m_denominator), common);
}

CFraction operator*(CFraction a, CFraction b)
{
    return FromWide(Wide(a.m_numerator) * b.m_numerator, Wide(a.m_denominator) * b.m_denominator);
}

CFraction operator/(CFraction a, CFraction b)
{
    if (b.IsNull())
        return {};
    return FromWide(Wide(a.m_numerator) * b.m_denominator, Wide(a.m_denominator) * b.m_numerator);
}
