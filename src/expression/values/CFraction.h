#pragma once

#include "base/strings/QCString.h"

#include <cstdint>
#include <utility>

// A quotient of whole numbers. It keeps its terms as they are (6/4 stays 6/4); only a term
// that doesn't fit in 32 bits makes an operation reduce, and then round to the nearest
// fraction that fits. A denominator of 0 means null: that is also the result when not
// even the whole part fits.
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

    // Truncated; 0 for null.
    int GetQuotient() const { return IsNull() ? 0 : static_cast<int>(m_numerator / std::int64_t(m_denominator)); }
    // The largest whole number that isn't above this one; 0 for null.
    int GetFloor() const;
    // Null gives what 0 / 0 gives.
    double ToDouble() const { return static_cast<double>(m_numerator) / m_denominator; }

    // To lowest terms.
    void Reduce();

    // "3/4", "5" or the mixed "1 1/2", and returns the position behind it. Without a number
    // it becomes null; what begins like one but isn't leaves it as it was. Both return text.
    const ZnChar* Parse(const ZnChar* text);

    // "7/2", "4", empty for null.
    QCString ToText() const;
    // "3 1/2", where "-3 1/2" is three and a half below zero.
    QCString ToMixedText() const;
    // "3.500000", empty for null.
    QCString ToDecimalText() const;

    CFraction operator-() const;
    // Null counts as nothing in sums.
    friend CFraction operator+(CFraction a, CFraction b);
    friend CFraction operator-(CFraction a, CFraction b) { return a + -b; }
    friend CFraction operator*(CFraction a, CFraction b);
    // By zero gives null.
    friend CFraction operator/(CFraction a, CFraction b);

    // Adding zero keeps the terms.
    CFraction& operator+=(CFraction other) { return IsNull() || other.m_numerator != 0 ? *this = *this + other : *this; }
    CFraction& operator-=(CFraction other) { return *this += -other; }
    CFraction& operator*=(CFraction other) { return *this = *this * other; }
    CFraction& operator/=(CFraction other) { return *this = *this / other; }
    CFraction& operator++() { return *this = *this + CFraction(1); }
    CFraction& operator--() { return *this = *this - CFraction(1); }
    CFraction operator++(int) { return std::exchange(*this, *this + CFraction(1)); }
    CFraction operator--(int) { return std::exchange(*this, *this - CFraction(1)); }

    // By value. Null equals null alone, and is neither less nor greater than anything.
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
