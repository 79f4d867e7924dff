#include "base/strings/Formatter.h"

#include "base/strings/CSafeStringBuilder.h"
#include "base/strings/Digits.h"

#include <algorithm>
#include <charconv>
#include <cstring>

namespace {

using Length = CFormatSpec::Length;

template<class Char> bool TakeText(const Char** cursor, const char* text)
{
    const Char* at = *cursor;
    for (; *text; ++text, ++at) {
        if (*at != static_cast<Char>(*text))
            return false;
    }
    *cursor = at;
    return true;
}

// The number is capped so that a long run of digits can't overflow.
template<class Char> int TakeNumber(const Char** cursor)
{
    int number = 0;
    for (; IsDigit(ToZnChar(**cursor)); ++*cursor)
        number = std::min(number * 10 + (**cursor - '0'), 100000);
    return number;
}

template<class Char> Length TakeLength(const Char** cursor)
{
    static constexpr std::pair<const char*, Length> lengths[] = {
        {"h", Length::Short},
        {"ll", Length::LongLong},
        {"l", Length::Long},
        {"L", Length::Long},
        {"I32", Length::I32},
        {"I64", Length::I64},
        {"I", Length::I},
    };
    for (const auto& [text, length] : lengths) {
        if (TakeText(cursor, text))
            return length;
    }
    return Length::None;
}

// Parsing stops at an asterisk, which the caller then treats as an unknown conversion.
template<class Char> void Parse(CFormatSpec& spec, const Char** cursor)
{
    spec = {};
    if (**cursor && **cursor < 0x80 && std::strchr(" #+-0", static_cast<char>(**cursor)))
        spec.flag = static_cast<char>(*(*cursor)++);
    if (**cursor == '*') {
        spec.width = -1;
        return;
    }
    spec.width = TakeNumber(cursor);
    if (**cursor == '.') {
        ++*cursor;
        if (**cursor == '*')
            return;
        spec.precision = TakeNumber(cursor);
    }
    spec.length = TakeLength(cursor);
}

class Renderer
{
public:
    Renderer(const CFormatArgument* values, int count) : m_next(values), m_end(values + count) {}

    template<class Char> QCString Run(const Char* format)
    {
        while (format && *format) {
            if (*format != '%') {
                m_out.AppendChar(static_cast<std::make_unsigned_t<Char>>(*format++));
                continue;
            }
            ++format;
            Parse(m_spec, &format);
            if (!*format)
                break;
            Convert(*format++);
        }
        return m_out.GetQCString();
    }

private:
    void Convert(ZnChar conversion)
    {
        switch (conversion) {
        case '%': m_out.AppendChar('%'); break;
        case 'c': Character(); break;
        case 's':
        case 'S': Text(conversion == 's'); break;
        case 'd':
        case 'i': Number(true, 10); break;
        case 'u': Number(false, 10); break;
        case 'x': Number(false, 16); break;
        case 'X': UpperHex(); break;
        case 'e':
        case 'E':
        case 'f':
        case 'g':
        case 'G': Real(static_cast<char>(conversion)); break;
        default: break;
        }
    }

    const CFormatArgument* Take() { return m_next == m_end ? nullptr : m_next++; }

    // Pads the text to the directive's width: in front, or behind when the flag is '-'.
    void Pad(const QString& text, char fill)
    {
        const int missing = m_spec.width - text.size();
        if (m_spec.flag != '-')
            m_out.AppendCharRepeated(fill, missing);
        m_out.AppendQString(text);
        if (m_spec.flag == '-')
            m_out.AppendCharRepeated(' ', missing);
    }
    char FrontFill() const { return m_spec.flag ? m_spec.flag : ' '; }

    void Character()
    {
        if (const CFormatArgument* value = Take())
            Pad(QString(QChar(static_cast<uchar>(value->ToInteger()))), ' ');
    }

    void Text(bool flagFills)
    {
        const CFormatArgument* value = Take();
        if (!value)
            return;
        const QString text = value->GetKind() == CFormatArgument::Kind::Wide ? value->GetWide().toString()
                                                                             : QString::fromLatin1(value->GetNarrow());
        Pad(text, flagFills ? FrontFill() : ' ');
    }

    // Cuts the value to the number of bits that the directive's length asks for.
    qint64 Cut(qint64 value, bool isSigned) const
    {
        switch (m_spec.length) {
        case Length::LongLong:
        case Length::I64: return value;
        case Length::Short: return isSigned ? qint64(qint16(value)) : qint64(quint16(value));
        default: return isSigned ? qint64(qint32(value)) : qint64(quint32(value));
        }
    }

    void Number(bool isSigned, int radix)
    {
        const CFormatArgument* argument = Take();
        if (!argument)
            return;
        const qint64 value = Cut(argument->ToInteger(), isSigned);
        const bool positive = isSigned ? value > 0 : value != 0;
        const QString digits = isSigned ? QString::number(value, radix) : QString::number(quint64(value), radix);
        Pad(Sign(positive) + digits, FrontFill());
    }

    void UpperHex()
    {
        const CFormatArgument* argument = Take();
        if (!argument)
            return;
        const auto value = static_cast<qint32>(argument->ToInteger());
        Pad(Sign(value > 0) + QString::number(quint32(value), 16).toUpper(), FrontFill());
    }

    QString Sign(bool positive) const
    {
        const bool asked = m_spec.flag == ' ' || m_spec.flag == '+';
        return positive && asked ? QString(QLatin1Char(m_spec.flag)) : QString();
    }

    void Real(char conversion)
    {
        if (const CFormatArgument* value = Take())
            m_out.AppendQString(QString::asprintf(Pattern(conversion), value->ToReal()));
    }
    static const char* Pattern(char conversion)
    {
        switch (conversion) {
        case 'e': return "%e";
        case 'E': return "%E";
        case 'g': return "%g";
        case 'G': return "%G";
        default: return "%f";
        }
    }

    CSafeStringBuilder m_out;
    CFormatSpec m_spec;
    const CFormatArgument* m_next;
    const CFormatArgument* m_end;
};

} // namespace

qint64 CFormatArgument::ToInteger() const
{
    // A double outside the range of 64 bits has no defined conversion.
    if (m_kind == Kind::Real)
        return m_real > -9.2e18 && m_real < 9.2e18 ? static_cast<qint64>(m_real) : 0;
    return m_integer;
}

double CFormatArgument::ToReal() const
{
    return m_kind == Kind::Real ? m_real : static_cast<double>(m_integer);
}

void CFormatSpec::ParseAnsi(const char** cursor)
{
    Parse(*this, cursor);
}
void CFormatSpec::ParseWide(const ZnChar** cursor)
{
    Parse(*this, cursor);
}

QCString FormatAnsiV(const char* format, const CFormatArgument* values, int count)
{
    return Renderer(values, count).Run(format);
}

QCString FormatWideV(const ZnChar* format, const CFormatArgument* values, int count)
{
    return Renderer(values, count).Run(format);
}
