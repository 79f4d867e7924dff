#pragma once

#include "base/strings/QCString.h"

struct CNumberFormat;

// A set of option bits, and a mask of the bits that a definition set explicitly.
struct CPrintFlagSpec
{
    void SetBits(unsigned mask, bool isSet)
    {
        value = isSet ? value | mask : value & ~mask;
        given |= mask;
    }

    unsigned value = 0;
    unsigned given = 0;
};

// How a definition wants numbers and amounts of money written.
struct CPrintNumberFormat
{
    enum Given : unsigned {
        DecimalSeparatorGiven = 1,
        ThousandSeparatorGiven = 2,
        CurrencySymbolGiven = 4,
        DecimalsGiven = 8,
        NegativeOrderGiven = 0x10,
        PositiveOrderGiven = 0x20,
    };
    enum Option : unsigned {
        RemoveTrailingZeros = 1,
        Grouping = 2,
        // These choose the locale, Qt's or the C library's, that supplies a separator which was left empty.
        SeparatorsFromQt = 8,
        SeparatorsFromCrt = 0x10,
        // This has no effect: a zero is always written before the decimal separator.
        ShowLeadingZero = 0x40,
    };
    // The pattern "symbol, blank, signed number". It is also used when an order is out of range.
    static constexpr int DefaultOrder = 11;

    // Each of these setters also records in `given` that its value was set.
    void SetDecimals(int count);
    void SetDecimalSeparator(const QCString& text);
    // Also turns grouping on, or off when the separator is empty.
    void SetThousandSeparator(const QCString& text);
    void SetCurrencySymbol(const QCString& text);
    void SetNegativeOrder(int pattern);
    void SetPositiveOrder(int pattern);

    // Takes the currency symbol and the separators that weren't given from the default locale.
    void ApplyLocaleDefaults();
    // Returns the number with its sign and the currency symbol, if there is one.
    QCString FormatNumber(double value) const;

    unsigned given = 0;
    // Real numbers are rounded to a multiple of the accuracy, unless it is 0.
    double accuracy = 0;
    // This is -1 until a definition sets it.
    int decimals = -1;
    CPrintFlagSpec options{RemoveTrailingZeros | SeparatorsFromCrt, 0};
    QCString decimalSeparator;
    QCString thousandSeparator;
    QCString currencySymbol;
    // These choose the pattern (0 to 14) that places the sign and the currency symbol around the number.
    int negativeOrder = DefaultOrder;
    int positiveOrder = DefaultOrder;

private:
    CNumberFormat MakeTextFormat() const;
    QCString FormatWithPattern(double value, const CNumberFormat& format, int pattern) const;
};
