#pragma once

#include "base/strings/QCString.h"

#include <cstdint>
#include <utility>

// A quotient of two 32-bit numbers. It isn't reduced (6/4 stays 6/4) unless the result of an operation doesn't fit;
// that result is reduced and, if necessary, rounded to the nearest fraction that fits. A denominator of 0 means null,
// which is also the result when not even the whole part fits.
class CFraction
{
public:
    CFraction() = default;
    explicit CFraction(int whole) : m_numerator(whole), m_denominator(1) {}
    CFraction(int numerator, unsigned denominator) : m_numerator(numerator), m_denominator(denominator) {}

    int GetNumerator() const { return m_numerator; }
    unsigned GetDenominator() const { return m_denominator; }

    bool IsNull() const { return m_denominator == 0; }
    bool IsWhole() const { return !IsNull() && m_numerator % std::int64_t(m_denominator) == 0; }
    bool HasFraction() const { return !IsNull() && !IsWhole(); }
    bool IsInRange(std::int64_t low, std::uint64_t high) const;

    // Returns the whole part, cut toward zero; 0 for null.
    int GetQuotient() const { return IsNull() ? 0 : static_cast<int>(m_numerator / std::int64_t(m_denominator)); }
    // The largest whole number that isn't above this one; 0 for null.
    int GetFloor() const;
    // A null fraction divides by zero, and so gives NaN or an infinity.
    double ToDouble() const { return static_cast<double>(m_numerator) / m_denominator; }

    // Reduces the fraction to its lowest terms.
    void Reduce();

    // Reads "3/4", "5" or the mixed "1 1/2", and returns the position behind it. A text without a number makes the
    // fraction null, and a number followed by other text leaves it unchanged; in both cases the result is text.
    const ZnChar* Parse(const ZnChar* text);

    // Returns "7/2" or "4"; an empty text for null.
    QCString ToText() const;
    // Returns a mixed number such as "3 1/2". The sign of "-3 1/2" applies to both parts.
    QCString ToMixedText() const;
    // Returns six decimals, as in "3.500000"; an empty text for null.
    QCString ToDecimalText() const;

    CFraction operator-() const;
    // In sums and differences a null operand is ignored.
    friend CFraction operator+(CFraction a, CFraction b);
    friend CFraction operator-(CFraction a, CFraction b) { return a + -b; }
    friend CFraction operator*(CFraction a, CFraction b);
    // Dividing by zero gives null.
    friend CFraction operator/(CFraction a, CFraction b);

    // Adding zero leaves the numerator and denominator as they are.
    CFraction& operator+=(CFraction other)
    {
        return IsNull() || other.m_numerator != 0 ? *this = *this + other : *this;
    }
    CFraction& operator-=(CFraction other) { return *this += -other; }
    CFraction& operator*=(CFraction other) { return *this = *this * other; }
    CFraction& operator/=(CFraction other) { return *this = *this / other; }
    CFraction& operator++() { return *this = *this + CFraction(1); }
    CFraction& operator--() { return *this = *this - CFraction(1); }
    CFraction operator++(int) { return std::exchange(*this, *this + CFraction(1)); }
    CFraction operator--(int) { return std::exchange(*this, *this - CFraction(1)); }

    // Fractions compare by value. Null equals only null, and is neither less nor greater than anything.
    friend bool operator==(CFraction a, CFraction b)
    {
        return a.IsNull() || b.IsNull() ? a.IsNull() == b.IsNull() : a.CrossProduct(b) == b.CrossProduct(a);
    }
    friend bool operator!=(CFraction a, CFraction b) { return !(a == b); }
    friend bool operator<(CFraction a, CFraction b) { return a.CrossProduct(b) < b.CrossProduct(a); }
    friend bool operator>(CFraction a, CFraction b) { return b < a; }
    friend bool operator<=(CFraction a, CFraction b) { return !(b < a); }
    friend bool operator>=(CFraction a, CFraction b) { return !(a < b); }

private:
    std::int64_t CrossProduct(CFraction other) const { return std::int64_t(m_numerator) * other.m_denominator; }

    std::int32_t m_numerator = 0;
    std::uint32_t m_denominator = 0;
};
