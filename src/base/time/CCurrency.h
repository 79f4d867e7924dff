#pragma once

#include "base/strings/QCString.h"
#include "base/text/NumberText.h"

#include <QMetaType>

#include <cstdint>
#include <limits>

// Describes how an amount of money is written.
struct CurrencyFormat
{
    int decimals = 2;
    bool leadingZero = true;
    // The number of digits in a group. 0 means no groups, and 32 a last group of three with pairs before it.
    int grouping = 3;
    QString decimalPoint;
    QString groupSeparator;
    QString symbol;
    // These select where the sign and the symbol stand, as indexes into the tables of orders in CCurrency.cpp.
    int negativeOrder = 0;
    int positiveOrder = 0;

    static CurrencyFormat OfUser();
};

// Formats a plain decimal text ("-1234.5000") as money; a null format means the user's. The text is returned unchanged
// when it is no such number or when the result would exceed 63 characters.
QCString FormatCurrencyText(const QString& number, const CurrencyFormat* format = nullptr);

// An amount of money, stored as a signed count of ten-thousandths. The largest value means null; rounding leaves a null
// amount unchanged, and its texts are empty.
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

    // Formats as FormatNumberSpec does, or in the user's currency format when spec is null.
    QCString Format(const ZnChar* spec = nullptr) const;
    QCString FormatCurrency(const CurrencyFormat& format) const;
    QCString FormatWithSpec(const CNumberFormatSpec& spec) const;
    // Returns the amount with four decimals and no leading zero (".5000"). Zero is written as "0".
    QCString ToText() const;
    // Writes ToText() into a buffer, terminated and clipped at bufferEnd. A buffer of 22 characters holds every amount.
    void ToPlainText(ZnChar* buffer, const ZnChar* bufferEnd) const;

    // These round to 1 to 4 decimals; any other number means whole units. RoundUp goes toward the larger value,
    // Truncate toward zero, and Round takes halves away from zero.
    void RoundUp(int decimals) { *this = GetRoundedUp(decimals); }
    void Truncate(int decimals) { *this = GetTruncated(decimals); }
    void Round(int decimals) { *this = GetRounded(decimals); }
    CCurrency GetRoundedUp(int decimals) const;
    CCurrency GetTruncated(int decimals) const;
    CCurrency GetRounded(int decimals) const;
    // These round to a multiple of step, which is itself rounded to ten-thousandths. A step of 0 changes nothing.
    CCurrency GetRoundedUpTo(double step) const;
    CCurrency GetTruncatedTo(double step) const;
    CCurrency GetRoundedTo(double step) const;
    CCurrency GetFlooredTo(double step) const;
    // These round to whole units. FloorUnits takes a negative amount away from zero.
    void CeilUnits() { RoundUp(0); }
    void FloorUnits() { *this = GetFlooredTo(1); }
    void RoundUnits() { Round(0); }

    // Returns how many decimals, from 0 to 4, the amount needs.
    int GetDecimals() const;

    friend bool operator==(CCurrency a, CCurrency b) { return a.m_value == b.m_value; }
    friend bool operator!=(CCurrency a, CCurrency b) { return a.m_value != b.m_value; }
    friend bool operator<(CCurrency a, CCurrency b) { return a.m_value < b.m_value; }

private:
    std::int64_t m_value = 0;
};

// Reads white space, a sign and digits with the crt separators of CNumberSeparators; end receives the position behind
// the number. Decimals beyond the fourth are cut off, and a text without digits gives 0.
CCurrency ParseCurrencyText(const ZnChar* text, const ZnChar** end = nullptr);
// Accepts "." or "," as the decimal point, and no group separators.
CCurrency ParseCurrencyTextPlain(const ZnChar* text, const ZnChar** end = nullptr);
// Reads the notation 1,234.56.
CCurrency ParseCurrencyTextC(const ZnChar* text, const ZnChar** end = nullptr);
// Reads with the separators of the default QLocale.
CCurrency ParseCurrencyTextLocale(const ZnChar* text, const ZnChar** end = nullptr);
// A decimalPoint of 0 accepts both "." and ","; a groupSeparator of 0 accepts none.
CCurrency ParseCurrencyTextWith(const ZnChar* text, ZnChar decimalPoint, ZnChar groupSeparator,
    const ZnChar** end = nullptr);

Q_DECLARE_METATYPE(CCurrency)
