#include "base/text/NumberText.h"

#include "base/core/TextScanners.h"
#include "base/strings/Digits.h"
#include "base/strings/SafeString.h"
#include "base/text/NumberWords.h"
#include "base/text/WhiteSpace.h"

#include <QLocale>

#include <algorithm>
#include <cerrno>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <type_traits>

namespace {

constexpr int maxLength = 63;

QCString TextOf(ZnChar character)
{
    return character ? QCString(&character, 1) : QCString();
}

ZnChar FirstOf(const QString& text)
{
    return text.isEmpty() ? ZnChar(0) : ZnChar(text.at(0).unicode());
}

ZnChar DecimalPointOf(const CNumberFormat& format)
{
    if (const ZnChar given = FirstOf(format.decimalPoint))
        return given;
    switch (format.flags & CNumberFormat::SourceMask) {
    case 0:
    case CNumberFormat::FromQt: return GetNumberSeparators().qtDecimalPoint;
    case CNumberFormat::FromCrt: return GetNumberSeparators().crtDecimalPoint;
    default: return '.';
    }
}

ZnChar GroupSeparatorOf(const CNumberFormat& format)
{
    const ZnChar given = FirstOf(format.groupSeparator);
    if (given && (format.flags & CNumberFormat::Group))
        return given;
    switch (format.flags & CNumberFormat::SourceMask) {
    case CNumberFormat::FromQt: return GetNumberSeparators().qtGroupSeparator;
    case CNumberFormat::FromCrt: return GetNumberSeparators().crtThousandsSeparator;
    default: return 0;
    }
}

// Returns the number of decimals that a multiple of step needs.
int DecimalsOf(double step)
{
    int decimals = 0;
    for (double scaled = step; decimals < 15; ++decimals, scaled *= 10) {
        const double whole = std::floor(scaled + 0.5);
        if (whole >= 1 && std::fabs(scaled - whole) < 1e-9 * whole)
            break;
    }
    return decimals;
}

// Formats for a "C" spec; spec points behind that letter.
QCString FormatZeroSpec(const ZnChar* spec, double value)
{
    int flags = CNumberFormat::TrimZeros | CNumberFormat::Group | CNumberFormat::FromNowhere;
    for (; *spec == '0' || *spec == 'Z'; ++spec) {
        if (*spec == '0')
            flags &= ~CNumberFormat::TrimZeros;
        else if (value == 0)
            return {};
    }
    WideToLong(spec, &spec);
    return FormatDoubleFixed(value, *spec ? WideToLong(spec + 1) : 0, flags);
}

// Formats for a "T" spec; spec points behind that letter, at "decimals,language".
QCString FormatWordsSpec(const ZnChar* spec, double value)
{
    const int decimals = WideToLong(spec, &spec);
    return DecimalToWords(value, decimals, *spec == ',' ? WideToLong(spec + 1) : 0);
}

QCString FormatStepSpec(const ZnChar* spec, double value)
{
    const int trimmed = CNumberFormat::TrimZeros | CNumberFormat::Group | CNumberFormat::FromNowhere;
    const double given = WideToDouble(spec, &spec);
    if (*spec)
        return FormatDoubleFixed(value, 0, trimmed);
    const int flags = given < 0 ? trimmed : trimmed & ~CNumberFormat::TrimZeros;
    if (given == 0)
        return FormatDoubleFixed(value, 0, flags);
    const double step = std::fabs(given);
    return FormatDoubleFixed(std::floor((value + step / 2) / step) * step, DecimalsOf(step), flags);
}

QByteArray ShortText(double value, int digits)
{
    return QString::asprintf("%.*g", std::clamp(digits, 0, 64), value).toLatin1();
}

template<class Char> int WrappingInt(const Char* text, const Char** end, int radix)
{
    if (!text)
        return std::numeric_limits<int>::min();
    while (IsWhiteSpace(static_cast<std::make_unsigned_t<Char>>(*text)))
        ++text;
    const bool negative = *text == '-';
    if (*text == '-' || *text == '+')
        ++text;
    unsigned value = 0;
    for (int digit; (digit = DigitValue(static_cast<std::make_unsigned_t<Char>>(*text))) < std::min(radix, 16); ++text)
        value = value * static_cast<unsigned>(radix) + static_cast<unsigned>(digit);
    if (end)
        *end = text;
    return static_cast<int>(negative ? 0u - value : value);
}

// A number as strtol reads it. The magnitude is capped just beyond 32 bits, so that it can't overflow.
struct ScannedInteger
{
    qint64 magnitude = 0;
    bool negative = false;
    // The position behind the number, or the start of the text when there is no number.
    const ZnChar* end;
};

int TakeRadix(const ZnChar** cursor, int radix)
{
    const ZnChar* at = *cursor;
    const bool prefixed = at[0] == '0' && (at[1] == 'x' || at[1] == 'X') && DigitValue(at[2]) < 16;
    if (prefixed && (radix == 0 || radix == 16))
        *cursor += 2;
    if (radix != 0)
        return radix;
    return prefixed ? 16 : *at == '0' ? 8 : 10;
}

ScannedInteger ScanInteger(const ZnChar* text, int radix)
{
    ScannedInteger number;
    number.end = text;
    if (!text)
        return number;
    SkipAsciiSpaces(&text);
    number.negative = *text == '-';
    if (*text == '-' || *text == '+')
        ++text;
    radix = TakeRadix(&text, radix);
    for (int digit; (digit = DigitValue(*text)) < radix; number.end = ++text)
        number.magnitude = std::min(number.magnitude * radix + digit, qint64(1) << 33);
    return number;
}

} // namespace

void CNumberFormat::SetDefaults()
{
    decimals = -1;
    flags = TrimZeros | Group | FromNowhere;
    groupSeparator = TextOf(GetThousandsSeparatorCRT());
    decimalPoint = TextOf(GetDecimalPointCRT());
}

QString GroupDigits(const QString& digits, const QString& separator, int first, int others)
{
    QString text = digits;
    if (first > 0) {
        for (int at = digits.size() - first; at > 0; at -= std::max(others, 1))
            text.insert(at, separator);
    }
    return text;
}

void TrimZeros(QString& text, QChar decimalPoint, bool pointToo)
{
    if (!text.contains(decimalPoint))
        return;
    while (text.endsWith('0'))
        text.chop(1);
    if (pointToo && text.endsWith(decimalPoint))
        text.chop(1);
}

QCString FormatDoubleSpec(double value, const CNumberFormat& format)
{
    const ZnChar decimalPoint = DecimalPointOf(format);
    QString text = QString::number(value, 'f', std::min(format.decimals, maxLength)).left(maxLength);
    const int point = text.indexOf('.');
    if (decimalPoint != '.' && point >= 0) {
        text[point] = QChar(decimalPoint);
        if (const ZnChar separator = GroupSeparatorOf(format)) {
            const int sign = text.startsWith('-') ? 1 : 0;
            text = text.left(sign) + GroupDigits(text.mid(sign, point - sign), QChar(separator)) + text.mid(point);
            text.truncate(maxLength);
        }
    }
    if (format.flags & CNumberFormat::TrimZeros)
        TrimZeros(text, QChar(decimalPoint));
    return text;
}

QCString FormatDoubleFixed(double value, int decimals, int flags)
{
    CNumberFormat format;
    format.decimals = decimals;
    format.flags = flags;
    return FormatDoubleSpec(value, format);
}

QCString FormatNumberSpec(const ZnChar* format, double value)
{
    constexpr int dutch = 19;
    switch (format ? *format : 0) {
    case 'C': return FormatZeroSpec(format + 1, value);
    case 'E': return AmountToWords(value, dutch);
    case 'T': return FormatWordsSpec(format + 1, value);
    default: return FormatStepSpec(format ? format : u"", value);
    }
}

int FormatDouble(ZnChar* buffer, int size, double value, int digits)
{
    if (!buffer || size <= 0)
        return EINVAL;
    const QByteArray text = ShortText(value, digits);
    if (text.size() >= size)
        return ERANGE;
    CopyAnsiToWideBounded(buffer, size, text.constData(), text.size(), true);
    return 0;
}

int FormatDoubleDigits(ZnChar* buffer, int size, double value, int digits)
{
    const int error = FormatDouble(buffer, size, value, digits);
    if (error == ERANGE)
        *buffer = 0;
    return error;
}

QString IntToString(int value, int radix)
{
    return radix == 10 ? QString::number(value) : QString::number(static_cast<unsigned>(value), radix);
}

int ParseInt(const ZnChar* text, const ZnChar** end, int radix)
{
    return WrappingInt(text, end, radix);
}
int ParseIntA(const char* text, const char** end, int radix)
{
    return WrappingInt(text, end, radix);
}

int WideToLong(const ZnChar* text, const ZnChar** end, int radix)
{
    const ScannedInteger number = ScanInteger(text, radix);
    if (end)
        *end = number.end;
    const qint64 value = number.negative ? -number.magnitude : number.magnitude;
    return static_cast<int>(
        std::clamp<qint64>(value, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

unsigned WideToULong(const ZnChar* text, const ZnChar** end, int radix)
{
    const ScannedInteger number = ScanInteger(text, radix);
    if (end)
        *end = number.end;
    if (number.magnitude > std::numeric_limits<unsigned>::max())
        return std::numeric_limits<unsigned>::max();
    return static_cast<unsigned>(number.negative ? -number.magnitude : number.magnitude);
}

double WideToDouble(const ZnChar* text, const ZnChar** end)
{
    const ZnChar* at = text;
    QByteArray number;
    if (text) {
        SkipAsciiSpaces(&at);
        for (const ZnChar* digit = at;
             IsDigit(*digit) || *digit == '.' || *digit == '+' || *digit == '-' || *digit == 'e' || *digit == 'E';
             ++digit)
            number.append(static_cast<char>(*digit));
    }
    char* last = nullptr;
    const double value = std::strtod(number.constData(), &last);
    if (end)
        *end = last == number.constData() ? text : at + (last - number.constData());
    return value;
}

int ParseLong(const QChar** cursor, int radix)
{
    const QChar* const begin = *cursor;
    if (!begin)
        return 0;
    const QChar* at = begin;
    if (at[0] == '0' && at[1] == 'x') {
        at += 2;
        radix = radix == 0 ? 16 : radix;
    }
    if (*at == '+' || *at == '-')
        ++at;
    while (DigitValue(at->unicode()) < (radix > 10 ? 16 : 10))
        ++at;
    bool ok = false;
    const int value = QString(begin, static_cast<int>(at - begin)).toInt(&ok, radix);
    *cursor = ok ? at : begin;
    return ok ? value : 0;
}

int ParseLongQString(const QString& text, const QChar** cursor, int radix)
{
    *cursor = text.constData();
    return ParseLong(cursor, radix);
}

int ParseRadix(const QChar** cursor, int radix)
{
    if (!*cursor)
        return 0;
    const ZnChar* end = nullptr;
    const int value =
        ParseUnsignedRadix(reinterpret_cast<const ZnChar*>(*cursor), end, std::numeric_limits<int>::max(), radix);
    *cursor = reinterpret_cast<const QChar*>(end);
    return value;
}

int ParseRadixAt(const QString& text, const QChar** end, int radix)
{
    *end = text.constData();
    return ParseRadix(end, radix);
}

int ParseRadixOf(const QString& text, int radix)
{
    const QChar* end = nullptr;
    return ParseRadixAt(text, &end, radix);
}

double ParseDoubleText(const QString& text)
{
    bool ok = false;
    const double value = QLocale().toDouble(text, &ok);
    return ok ? value : text.toDouble();
}

double ParseDoubleText(const ZnChar* text)
{
    return ParseDoubleText(ToQString(text));
}
