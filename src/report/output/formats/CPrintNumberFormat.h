#pragma once

#include "base/strings/QCString.h"

struct CNumberFormat;

// Bits, and which of them a definition named.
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
        // Where a separator comes from that has no text here.
        SeparatorsFromQt = 8,
        SeparatorsFromCrt = 0x10,
        // Accepted; a zero before the decimal separator is always written.
        ShowLeadingZero = 0x40,
    };
    // Symbol, blank, number with its sign. It also stands in for a number that is no pattern.
    static constexpr int DefaultOrder = 11;

    // Each marks its value as given.
    void SetDecimals(int count);
    void SetDecimalSeparator(const QCString& text);
    // One that isn't empty begins grouping.
    void SetThousandSeparator(const QCString& text);
    void SetCurrencySymbol(const QCString& text);
    void SetNegativeOrder(int pattern);
    void SetPositiveOrder(int pattern);

    // Symbol and separators that weren't given become the user's.
    void ApplyLocaleDefaults();
    // With sign and currency symbol.
    QCString FormatNumber(double value) const;

    unsigned given = 0;
    // Real numbers are rounded to a multiple of it; 0 for none.
    double accuracy = 0;
    // -1 when not given.
    int decimals = -1;
    CPrintFlagSpec options{RemoveTrailingZeros | SeparatorsFromCrt, 0};
    QCString decimalSeparator;
    QCString thousandSeparator;
    QCString currencySymbol;
    // Where sign and symbol stand, 0 to 14.
    int negativeOrder = DefaultOrder;
    int positiveOrder = DefaultOrder;

private:
    CNumberFormat MakeTextFormat() const;
    QCString FormatWithPattern(double value, const CNumberFormat& format, int pattern) const;
};
