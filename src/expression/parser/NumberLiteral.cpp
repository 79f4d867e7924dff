#include "expression/parser/NumberLiteral.h"

#include "base/strings/Digits.h"
#include "base/text/NumberText.h"
#include "base/text/WhiteSpace.h"
#include "expression/values/DoubleText.h"

namespace {

bool SkipDigits(const ZnChar** cursor)
{
    const ZnChar* const start = *cursor;
    while (IsDigit(**cursor))
        ++*cursor;
    return *cursor != start;
}

// Scans a number literal to find where it ends and which type its form suggests.
class CNumberScan
{
public:
    // With asCurrency, exponents aren't read, and a '/' is left to the parser as a division.
    CNumberScan(const ZnChar* text, ZnChar decimalSeparator, bool asCurrency)
        : m_decimalSeparator(decimalSeparator), m_asCurrency(asCurrency), m_begin(text)
    {
        SkipAsciiSpaces(&m_begin);
        m_end = m_begin;
        m_type = Scan();
    }

    ExpressionType GetType() const { return m_type; }
    const ZnChar* GetEnd() const { return m_end; }

    // Returns the number without white space and group separators, and with "." as its decimal point.
    QCString GetPlainText() const
    {
        ZnChar decimalMark = m_decimalSeparator;
        ZnChar groupMark = m_groupMark;
        if (groupMark)
            decimalMark = groupMark == '.' ? ',' : '.';
        else if (m_decimalSeparator == ' ')
            DetectNumberSeparators(m_begin, NumberMarks::FromText, &decimalMark, &groupMark);
        QCString text;
        for (const ZnChar* at = m_begin; at != m_end; ++at) {
            if (!IsWhiteSpace(*at) && *at != groupMark)
                text += QChar(*at == decimalMark ? ZnChar('.') : *at);
        }
        return text;
    }

private:
    ExpressionType Scan()
    {
        if (m_end[0] == '0' && m_end[1] == 'x' && HexDigitValue(m_end[2]) >= 0) {
            for (m_end += 2; HexDigitValue(*m_end) >= 0; ++m_end) {
            }
            return ExpressionType::ULong;
        }
        if (*m_end == '+' || *m_end == '-')
            ++m_end;
        const ZnChar* const digits = m_end;
        const bool hasWhole = SkipDigits(&m_end);
        if (IsSeparator(*m_end)) {
            const ZnChar separator = *m_end++;
            if (!SkipDigits(&m_end) && !hasWhole)
                return ExpressionType::None;
            if (IsSeparator(*m_end) && IsDigit(m_end[1]))
                ScanGroups(digits, separator);
            if (!m_asCurrency)
                SkipExponent();
            return ExpressionType::Double;
        }
        if (!hasWhole)
            return ExpressionType::None;
        if (!m_asCurrency && SkipDenominator())
            return ExpressionType::Fraction;
        return !m_asCurrency && SkipExponent() ? ExpressionType::Double : ExpressionType::Long;
    }

    bool IsSeparator(ZnChar character) const
    {
        return m_decimalSeparator == ' ' ? character == '.' || character == ',' : character == m_decimalSeparator;
    }

    // A separator that comes twice groups the digits; the other one may start the decimals.
    void ScanGroups(const ZnChar* digits, ZnChar separator)
    {
        m_groupMark = separator;
        for (m_end = digits; IsDigit(*m_end) || *m_end == separator; ++m_end) {
        }
        if (*m_end == (separator == '.' ? ',' : '.') && IsDigit(m_end[1]))
            SkipDigits(&++m_end);
    }

    bool SkipDenominator()
    {
        const ZnChar* at = m_end;
        if (SkipAsciiSpaces(&at) != '/' || !IsDigit(SkipAsciiSpaces(&++at)))
            return false;
        SkipDigits(&at);
        m_end = at;
        return true;
    }

    bool SkipExponent()
    {
        const ZnChar* at = m_end;
        if ((SkipAsciiSpaces(&at) | 0x20) != 'e')
            return false;
        SkipAsciiSpaces(&++at);
        if (*at == '+' || *at == '-')
            ++at;
        if (!SkipDigits(&at))
            return false;
        m_end = at;
        return true;
    }

    ZnChar m_decimalSeparator;
    bool m_asCurrency;
    ZnChar m_groupMark = 0;
    const ZnChar* m_begin;
    const ZnChar* m_end;
    ExpressionType m_type;
};

// Returns the type that a literal gets: the expected one when literals can have it, and else the one that its form
// shows.
ExpressionType GetLiteralType(ExpressionType expected, ExpressionType shown)
{
    if (expected == ExpressionType::Fraction && shown == ExpressionType::Double)
        return shown;
    switch (expected) {
    case ExpressionType::Short:
    case ExpressionType::UShort:
    case ExpressionType::Long:
    case ExpressionType::ULong:
    case ExpressionType::Float:
    case ExpressionType::Double:
    case ExpressionType::Fraction:
    case ExpressionType::Currency: return expected;
    case ExpressionType::UInt64: return ExpressionType::ULong;
    default: return shown;
    }
}

template<class T> CExpressionVariant ValueFrom(T value)
{
    return CExpressionVariant(CTypedValuePtr(&value));
}

// Reads the number in the type that loses the least on the way to the wanted type.
CExpressionVariant ReadPlain(const QCString& text, ExpressionType shown, ExpressionType wanted)
{
    const ZnChar* const number = text.GetWideBuffer();
    if (shown == ExpressionType::ULong)
        return ValueFrom(WideToULong(number, nullptr, 16));
    if (shown == ExpressionType::Fraction) {
        CFraction fraction;
        fraction.Parse(number);
        return ValueFrom(fraction);
    }
    if (wanted == ExpressionType::Currency)
        return ValueFrom(ParseCurrencyTextC(number));
    if (shown == ExpressionType::Double || wanted == ExpressionType::Double || wanted == ExpressionType::Float)
        return ValueFrom(ParseDoublePlain(number));
    return wanted == ExpressionType::ULong ? ValueFrom(WideToULong(number)) : ValueFrom(WideToLong(number));
}

} // namespace

CExpressionVariant ReadNumberLiteral(const ZnChar** position, ZnChar decimalSeparator, ExpressionType expectedType)
{
    const CNumberScan scan(*position, decimalSeparator, expectedType == ExpressionType::Currency);
    if (scan.GetType() == ExpressionType::None)
        return {};
    const ExpressionType type = GetLiteralType(expectedType, scan.GetType());
    CExpressionVariant value = ReadPlain(scan.GetPlainText(), scan.GetType(), type);
    value.ConvertTo(type);
    *position = scan.GetEnd();
    return value;
}
