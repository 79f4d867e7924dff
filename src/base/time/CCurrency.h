#pragma once

#include "base/strings/QCString.h"
#include "base/text/NumberText.h"

#include <QMetaType>

#include <cstdint>
#include <limits>

// How an amount of money is written.
struct CurrencyFormat
{
    int decimals = 2;
    bool leadingZero = true;
    // Digits in a group; 0 for none, 32 for one of three and then pairs.
    int grouping = 3;
    QString decimalPoint;
    QString groupSeparator;
    QString symbol;
    // Where sign and symbol (S) stand, by their usual numbers:
    // positive 0 "SN", 1 "NS", 2 "S N", 3 "N S"; negative 0 "(SN)", 1 "-SN", ... 15 "(N S)".
    int negativeOrder = 0;
    int positiveOrder = 0;

    static CurrencyFormat OfUser();
};

// A plain decimal text ("-1234.5000") as money, by default in the user's format. What is no
// such number, or gets longer than 63 characters, comes back as it is.
QCString FormatCurrencyText(const QString& number, const CurrencyFormat* format = nullptr);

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
    // The same text, terminated, and cut where it would reach bufferEnd; 22 characters always do.
    void ToPlainText(ZnChar* buffer, const ZnChar* bufferEnd) const;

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
    CCurrency GetFlooredTo(double step) const;
    // To whole units; the floor lies below a negative value.
    void CeilUnits() { RoundUp(0); }
    void FloorUnits() { *this = GetFlooredTo(1); }
    void RoundUnits() { Round(0); }

    // Decimals in use, 0 to 4.
    int GetDecimals() const;

    friend bool operator==(CCurrency a, CCurrency b) { return a.m_value == b.m_value; }
    friend bool operator!=(CCurrency a, CCurrency b) { return a.m_value != b.m_value; }
    friend bool operator<(CCurrency a, CCurrency b) { return a.m_value < b.m_value; }

private:
    std::int64_t m_value = 0;
};

// Reads white space, a sign, digits with one decimal point, and skips group separators;
// end receives the position behind the number. Decimals beyond four are cut; without
// digits the amount is 0.
CCurrency ParseCurrencyText(const ZnChar* text, const ZnChar** end = nullptr);
// With "." or "," as decimal point and no groups.
CCurrency ParseCurrencyTextPlain(const ZnChar* text, const ZnChar** end = nullptr);
// As 1,234.56.
CCurrency ParseCurrencyTextC(const ZnChar* text, const ZnChar** end = nullptr);
// With Qt's separators.
CCurrency ParseCurrencyTextLocale(const ZnChar* text, const ZnChar** end = nullptr);
// A decimal point of 0 means either, a group separator of 0 none.
CCurrency ParseCurrencyTextWith(const ZnChar* text, ZnChar decimalPoint, ZnChar groupSeparator, const ZnChar** end = nullptr);

Q_DECLARE_METATYPE(CCurrency)
