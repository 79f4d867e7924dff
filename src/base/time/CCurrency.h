#pragma once

#include "base/strings/QCString.h"

#include <QMetaType>

#include <cstdint>
#include <limits>

struct CNumberFormatSpec;

// How a locale writes an amount of money.
struct CurrencyFormat
{
    int decimals = 2;
    bool leadingZero = true;
    int grouping = 3;
    QString decimalPoint;
    QString groupSeparator;
    QString symbol;

    static CurrencyFormat OfUser();
};

// Money: a signed count of ten-thousandths. The largest value means null; every
// operation leaves it alone, and its texts are empty.
class CCurrency
{
public:
    static constexpr std::int64_t Null = std::numeric_limits<std::int64_t>::max();
    static constexpr std::int64_t Scale = 10000;

    CCurrency() = default;
    explicit CCurrency(std::int64_t tenThousandths) : m_value(tenThousandths) {}

    std::int64_t GetValue() const { return m_value; }
    void SetValue(std::int64_t tenThousandths) { m_value = tenThousandths; }
    bool IsNull() const { return m_value == Null; }
    double ToDouble() const { return static_cast<double>(m_value) / Scale; }

    // Without spec in the user's currency format, else as FormatNumberSpec writes it.
    QCString Format(const ZnChar* spec = nullptr) const;
    QCString FormatCurrency(const CurrencyFormat& format) const;
    QCString FormatWithSpec(const CNumberFormatSpec& spec) const;
    // Always with four decimals, no 0 before the point; 0 is "0".
    QCString ToText() const;

    // decimals 1 to 4, anything else means whole units; up goes toward the larger value,
    // truncating toward zero, rounding half away from zero.
    void RoundUp(int decimals) { *this = GetRoundedUp(decimals); }
    void Truncate(int decimals) { *this = GetTruncated(decimals); }
    void Round(int decimals) { *this = GetRounded(decimals); }
    CCurrency GetRoundedUp(int decimals) const;
    CCurrency GetTruncated(int decimals) const;
    CCurrency GetRounded(int decimals) const;
    // To a multiple of step, which counts to the nearest ten-thousandth; 0 changes nothing.
    CCurrency GetRoundedUpTo(double step) const;
    CCurrency GetTruncatedTo(double step) const;
    CCurrency GetRoundedTo(double step) const;
    void CeilUnits() { RoundUp(0); }
    void FloorUnits() { Truncate(0); }
    void RoundUnits() { Round(0); }

    // Decimals in use, 0 to 4.
    int GetDecimals() const;

    friend bool operator==(CCurrency a, CCurrency b) { return a.m_value == b.m_value; }
    friend bool operator!=(CCurrency a, CCurrency b) { return a.m_value != b.m_value; }
    friend bool operator<(CCurrency a, CCurrency b) { return a.m_value < b.m_value; }

private:
    std::int64_t m_value = 0;
};

Q_DECLARE_METATYPE(CCurrency)
