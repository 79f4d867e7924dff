#pragma once

#include "base/strings/CSafeStringBuilder.h"
#include "base/strings/QCString.h"
#include "base/text/CNumberSeparators.h"

// Real numbers in definitions, cells and expressions, where the decimal mark can be "." or
// ",". The readers take as much as is a number; end receives the position behind it.

enum class NumberMarks {
    // The text decides: of "." and "," the one that comes first groups, the other one is the
    // decimal mark; one alone is the decimal mark. All of the text counts, also what
    // follows the number.
    FromText = 0,
    Point = 1,
    Comma = 2,
};

// What `marks` means for a text; 0 stands for a character that isn't used.
void DetectNumberSeparators(const ZnChar* text, NumberMarks marks, ZnChar* decimalMark, ZnChar* groupMark);

double ParseDoubleWithMode(const ZnChar* text, const ZnChar** end, NumberMarks marks);
inline double ParseDoubleAutoSeparator(const ZnChar* text, const ZnChar** end = nullptr) { return ParseDoubleWithMode(text, end, NumberMarks::FromText); }
inline double ParseDoublePlain(const ZnChar* text, const ZnChar** end = nullptr) { return ParseDoubleWithMode(text, end, NumberMarks::Point); }
// Anything but "." and "," lets the text decide.
double ParseDoubleWithDecimalChar(const ZnChar* text, const ZnChar** end, ZnChar decimalMark);
// Reads with the C library's decimal point, or with the one given, such as Qt's. End receives the
// index behind the number.
double ParseDoubleQString(const QString& text, int* end = nullptr, ZnChar decimalMark = GetDecimalPointCRT());
inline double ScanDoubleLiteral(const ZnChar* text, const ZnChar** end = nullptr) { return ParseDoublePlain(text, end); }
inline double ScanDoubleLiteralQString(const QString& text) { return ScanDoubleLiteral(ToZnChars(text)); }

enum class ZeroTrimming {
    Keep = 0,
    // Zeros at the end of the decimals go ("12.500" is "12.5", "12.000" is "12.").
    Zeros = 1,
    // A bare decimal mark goes too.
    ZerosAndMark = 2,
};

// Fixed notation; six decimals when the number of them is negative.
QCString FormatDoubleWithChar(ZnChar decimalMark, double value, int decimals, ZeroTrimming trimming);
inline QCString FormatDoubleToQCString(double value, int decimals, ZeroTrimming trimming) { return FormatDoubleWithChar('.', value, decimals, trimming); }
inline QCString FormatDoubleCrt(double value, int decimals, ZeroTrimming trimming) { return FormatDoubleWithChar(GetDecimalPointCRT(), value, decimals, trimming); }
inline QCString FormatDoubleLocale(double value, int decimals, ZeroTrimming trimming) { return FormatDoubleWithChar(GetNumberSeparators().qtDecimalPoint, value, decimals, trimming); }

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

// "2.5", "3".
inline void AppendDouble(CSafeStringBuilder& out, double value) { out.AppendQString(FormatDoubleToQCString(value, -1, ZeroTrimming::ZerosAndMark)); }
