#pragma once

#include "base/strings/QCString.h"
#include "base/text/CNumberSeparators.h"

#include <QString>

// Converts numbers to and from text. Texts for the user take their separators from CNumberSeparators; all others use
// ".".

// Describes how a number with decimals is written.
struct CNumberFormat
{
    enum Flag {
        TrimZeros = 0x01,
        Group = 0x02,
        // These select the pair of CNumberSeparators that supplies a separator whose text below is empty.
        FromQt = 0x08,
        FromCrt = 0x10,
        FromNowhere = 0x20,
        SourceMask = 0x38,
    };

    // The default format trims zeros, groups digits, and uses the crt pair of CNumberSeparators.
    CNumberFormat() { SetDefaults(); }
    void SetDefaults();

    int decimals;
    int flags;
    // Only the first character of each separator is used.
    QCString groupSeparator;
    QCString decimalPoint;
};
using CNumberFormatSpec = CNumberFormat;

// Inserts the separator between groups of digits. The rightmost group has `first` digits and the others have `others`.
// Nothing is grouped when first is 0.
QString GroupDigits(const QString& digits, const QString& separator, int first = 3, int others = 3);

// Removes the zeros at the end of a number's decimals; a text without the decimal point stays as it is. With pointToo,
// a point that is left without decimals is removed as well.
void TrimZeros(QString& text, QChar decimalPoint, bool pointToo = true);

// These write fixed notation of at most 63 characters. Digits aren't grouped when the decimal point is "." or when
// there are no decimals.
QCString FormatDoubleSpec(double value, const CNumberFormat& format);
QCString FormatDoubleFixed(double value, int decimals, int flags);

// Formats a number as a report definition asks. The format begins with "C" (options for zeros and decimals), "E" (an
// amount in words) or "T" (a number in words), or is a step such as "0.05" to which the value is rounded.
QCString FormatNumberSpec(const ZnChar* format, double value);

// These write at most `digits` significant digits, as printf's %g does, and return 0 or an errno code. When the text
// doesn't fit, FormatDouble leaves the buffer unchanged and FormatDoubleDigits empties it.
int FormatDouble(ZnChar* buffer, int size, double value, int digits);
int FormatDoubleDigits(ZnChar* buffer, int size, double value, int digits);

// Writes lower-case digits. A negative value gets a sign only in radix 10; other radixes show its 32 bits.
QString IntToString(int value, int radix);

// These read white space, a sign and digits, and wrap at 32 bits. end receives the position behind the last digit. A
// null text gives the lowest int.
int ParseInt(const ZnChar* text, const ZnChar** end = nullptr, int radix = 10);
int ParseIntA(const char* text, const char** end = nullptr, int radix = 10);
inline int ParseIntText(const ZnChar* text, const ZnChar** end, int radix)
{
    return ParseInt(text, end, radix);
}
inline int ParseIntTextA(const char* text, const char** end, int radix)
{
    return ParseIntA(text, end, radix);
}
inline int ParseIntRounded(const ZnChar* text, const ZnChar** end, int radix)
{
    return ParseInt(text, end, radix);
}
inline int ParseIntRoundedA(const char* text, const char** end, int radix)
{
    return ParseIntA(text, end, radix);
}

// These work like strtol and strtoul for wide text and clamp at the bounds of 32 bits. end receives the start of the
// text when there is no number. With radix 0, the prefix "0x" means hexadecimal and "0" octal.
int WideToLong(const ZnChar* text, const ZnChar** end = nullptr, int radix = 10);
unsigned WideToULong(const ZnChar* text, const ZnChar** end = nullptr, int radix = 10);
// Works like strtod for wide text, with "." as the decimal point.
double WideToDouble(const ZnChar* text, const ZnChar** end = nullptr);

// These read an optional "0x", a sign and digits. A number that doesn't fit gives 0 and leaves the cursor where it was.
int ParseLong(const QChar** cursor, int radix);
int ParseLongQString(const QString& text, const QChar** cursor, int radix);
inline int QStringToLong(const QString& text, int radix)
{
    return text.toInt(nullptr, radix);
}

// These read digits of a radix up to 36, without a sign, and move the cursor past them.
int ParseRadix(const QChar** cursor, int radix);
int ParseRadixAt(const QString& text, const QChar** end, int radix);
int ParseRadixOf(const QString& text, int radix);

// These read a real number in the user's notation, or else with "." as the decimal point. They return 0 unless the
// whole text is a number.
double ParseDoubleText(const QString& text);
double ParseDoubleText(const ZnChar* text);
inline double ParseDoubleLocale(const QString& text)
{
    return ParseDoubleText(text);
}
inline double ParseDoubleLocale(const char* text)
{
    return ParseDoubleText(QString::fromLatin1(text));
}
// These accept only "." as the decimal point.
inline double ParseDoubleC(const QString& text)
{
    return text.toDouble();
}
inline double ParseDoubleC(const ZnChar* text)
{
    return ToQString(text).toDouble();
}
// Reads as much of the text as is a number, with "." as the decimal point.
inline double ParseDoubleAtof(const ZnChar* text)
{
    return WideToDouble(text);
}
