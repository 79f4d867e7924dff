#pragma once

#include "base/strings/CSafeStringBuilder.h"
#include "base/strings/QCString.h"
#include "base/text/CNumberSeparators.h"

// Reads and writes real numbers in report definitions, cells and expressions, where the decimal mark can be "." or ",".
// The readers take as much of the text as is a number; end receives the position behind it.

enum class NumberMarks {
    // The text decides. When it has both "." and ",", the one that comes first groups digits and the other is the
    // decimal mark; one alone is the decimal mark. The text behind the number is looked at too.
    FromText = 0,
    Point = 1,
    Comma = 2,
};

// Works out the decimal mark and the group mark of a text. A mark that isn't used is set to 0.
void DetectNumberSeparators(const ZnChar* text, NumberMarks marks, ZnChar* decimalMark, ZnChar* groupMark);

double ParseDoubleWithMode(const ZnChar* text, const ZnChar** end, NumberMarks marks);
inline double ParseDoubleAutoSeparator(const ZnChar* text, const ZnChar** end = nullptr)
{
    return ParseDoubleWithMode(text, end, NumberMarks::FromText);
}
inline double ParseDoublePlain(const ZnChar* text, const ZnChar** end = nullptr)
{
    return ParseDoubleWithMode(text, end, NumberMarks::Point);
}
// With a decimalMark other than "." or ",", the text decides.
double ParseDoubleWithDecimalChar(const ZnChar* text, const ZnChar** end, ZnChar decimalMark);
// Reads with the given decimal mark, by default the crt one of CNumberSeparators. end receives the index behind the
// number.
double ParseDoubleQString(const QString& text, int* end = nullptr, ZnChar decimalMark = GetDecimalPointCRT());
inline double ScanDoubleLiteral(const ZnChar* text, const ZnChar** end = nullptr)
{
    return ParseDoublePlain(text, end);
}
inline double ScanDoubleLiteralQString(const QString& text)
{
    return ScanDoubleLiteral(ToZnChars(text));
}

enum class ZeroTrimming {
    Keep = 0,
    // Removes the zeros at the end of the decimals: "12.500" becomes "12.5" and "12.000" becomes "12.".
    Zeros = 1,
    // Also removes a decimal mark that is left without decimals.
    ZerosAndMark = 2,
};

// These write fixed notation. A negative number of decimals means six.
QCString FormatDoubleWithChar(ZnChar decimalMark, double value, int decimals, ZeroTrimming trimming);
inline QCString FormatDoubleToQCString(double value, int decimals, ZeroTrimming trimming)
{
    return FormatDoubleWithChar('.', value, decimals, trimming);
}
inline QCString FormatDoubleCrt(double value, int decimals, ZeroTrimming trimming)
{
    return FormatDoubleWithChar(GetDecimalPointCRT(), value, decimals, trimming);
}
inline QCString FormatDoubleLocale(double value, int decimals, ZeroTrimming trimming)
{
    return FormatDoubleWithChar(GetNumberSeparators().qtDecimalPoint, value, decimals, trimming);
}

// NumberText.h has functions of the same names with other rules. The namespace keeps a call from reaching those by
// accident.
namespace DoubleText {

// Reads with the decimal mark of Qt's default locale.
inline double ParseDoubleLocale(const ZnChar* text, const ZnChar** end = nullptr)
{
    return ParseDoubleWithDecimalChar(text, end, GetNumberSeparators().qtDecimalPoint);
}

// Writes what FormatDoubleWithChar gives into a buffer and returns its length. When the text doesn't fit, the buffer
// is emptied and the result is -1.
int FormatDouble(ZnChar* buffer, int size, double value, ZnChar decimalMark, int decimals, ZeroTrimming trimming);

} // namespace DoubleText

inline int FormatDoubleWithPoint(ZnChar* buffer, int size, double value, int decimals, ZeroTrimming trimming)
{
    return DoubleText::FormatDouble(buffer, size, value, '.', decimals, trimming);
}

// Appends at most six decimals and no trailing zeros, as in "2.5" and "3".
inline void AppendDouble(CSafeStringBuilder& out, double value)
{
    out.AppendQString(FormatDoubleToQCString(value, -1, ZeroTrimming::ZerosAndMark));
}
