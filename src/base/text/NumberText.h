#pragma once

#include "base/strings/QCString.h"
#include "base/text/CNumberSeparators.h"

#include <QString>

// Numbers to text and back. What the user sees takes its separators from
// CNumberSeparators; everything else writes and reads ".".

// How a number with decimals is written.
struct CNumberFormat
{
    enum Flag {
        TrimZeros = 0x01,
        Group = 0x02,
        // Where separators come from that have no text here: Qt's pair, the C library's
        // pair, or neither.
        FromQt = 0x08,
        FromCrt = 0x10,
        FromNowhere = 0x20,
        SourceMask = 0x38,
    };

    // Trims zeros and takes the C library's pair.
    CNumberFormat() { SetDefaults(); }
    void SetDefaults();

    int decimals;
    int flags;
    // Only their first characters count.
    QCString groupSeparator;
    QCString decimalPoint;
};
using CNumberFormatSpec = CNumberFormat;

// The separator between groups of digits, counted from the right: one of `first` digits,
// then groups of `others`. A first group of 0 means no groups.
QString GroupDigits(const QString& digits, const QString& separator, int first = 3, int others = 3);

// Removes the zeros at the end of a number's decimals; a text without the decimal point stays as it is. With pointToo,
// a point that is left without decimals is removed as well.
void TrimZeros(QString& text, QChar decimalPoint, bool pointToo = true);

// Fixed notation, at most 63 characters. With "." as decimal point, or without decimals,
// nothing is grouped.
QCString FormatDoubleSpec(double value, const CNumberFormat& format);
QCString FormatDoubleFixed(double value, int decimals, int flags);

// The number formats of report definitions: "C" (zeros and decimals), "E" (an amount in
// words), "T" (a number in words), or a step such as "0.05" to which the value is rounded.
QCString FormatNumberSpec(const ZnChar* spec, double value);

// At most `digits` significant digits, with an exponent where it is shorter. 0, or the
// system's error number when the text doesn't fit; FormatDouble then leaves the buffer as
// it was, FormatDoubleDigits empties it.
int FormatDouble(ZnChar* buffer, int size, double value, int digits);
int FormatDoubleDigits(ZnChar* buffer, int size, double value, int digits);

// Lower-case digits; below zero only radix 10 has a sign, others show the 32 bits.
QString IntToString(int value, int radix);

// Integers. These wrap at 32 bits: white space, a sign, then digits below the radix. end
// receives the position behind the last digit. The lowest int for a null text.
int ParseInt(const ZnChar* text, const ZnChar** end = nullptr, int radix = 10);
int ParseIntA(const char* text, const char** end = nullptr, int radix = 10);
inline int ParseIntText(const ZnChar* text, const ZnChar** end, int radix) { return ParseInt(text, end, radix); }
inline int ParseIntTextA(const char* text, const char** end, int radix) { return ParseIntA(text, end, radix); }
inline int ParseIntRounded(const ZnChar* text, const ZnChar** end, int radix) { return ParseInt(text, end, radix); }
inline int ParseIntRoundedA(const char* text, const char** end, int radix) { return ParseIntA(text, end, radix); }

// These clamp at the bounds of 32 bits, as strtol and strtoul do with wide text: end is
// the text's start when there is no number. Radix 0 knows "0x" and "0".
int WideToLong(const ZnChar* text, const ZnChar** end = nullptr, int radix = 10);
unsigned WideToULong(const ZnChar* text, const ZnChar** end = nullptr, int radix = 10);
// The same for real numbers, with ".".
double WideToDouble(const ZnChar* text, const ZnChar** end = nullptr);

// An optional "0x", sign and digits; a number that doesn't fit gives 0 and leaves the
// cursor where it was.
int ParseLong(const QChar** cursor, int radix);
int ParseLongQString(const QString& text, const QChar** cursor, int radix);
inline int QStringToLong(const QString& text, int radix) { return text.toInt(nullptr, radix); }

// Digits of a radix up to 36; the cursor moves past them.
int ParseRadix(const QChar** cursor, int radix);
int ParseRadixAt(const QString& text, const QChar** end, int radix);
int ParseRadixOf(const QString& text, int radix);

// Real numbers; 0 for a text that isn't one from end to end.
// As the user writes them, else with ".".
double ParseDoubleText(const QString& text);
double ParseDoubleText(const ZnChar* text);
inline double ParseDoubleLocale(const QString& text) { return ParseDoubleText(text); }
inline double ParseDoubleLocale(const char* text) { return ParseDoubleText(QString::fromLatin1(text)); }
// With ".".
inline double ParseDoubleC(const QString& text) { return text.toDouble(); }
inline double ParseDoubleC(const ZnChar* text) { return ToQString(text).toDouble(); }
// With ".", as far as the text is a number.
inline double ParseDoubleAtof(const ZnChar* text) { return WideToDouble(text); }
