#include "base/text/UrlEncoding.h"

#include "base/strings/Digits.h"

namespace {

bool IsUnreserved(ZnChar unit)
{
    return (unit >= 'A' && unit <= 'Z') || (unit >= 'a' && unit <= 'z') || IsDigit(unit) || unit == '-' || unit == '_'
           || unit == '.' || unit == '~';
}

void AppendEscape(ZnChar unit, CSafeStringBuilder& out)
{
    constexpr char digits[] = "0123456789abcdef";
    const ZnChar escape[] = {'%', ZnChar(digits[(unit >> 4) & 0xF]), ZnChar(digits[unit & 0xF])};
    out.Append(escape, 3);
}

} // namespace

QCString ZnTextEncoding::UrlEncodeText(const ZnChar* text, int count)
{
    return UrlEncode(QCString(text, count));
}

QCString ZnTextEncoding::UrlEncode(const QString& text)
{
    return UrlEncode(ToZnChars(text));
}

QCString ZnTextEncoding::UrlEncode(const ZnChar* text)
{
    CSafeStringBuilder out;
    UrlEncodeAppend(text, out);
    return out.GetQCString();
}

void ZnTextEncoding::UrlEncodeAppend(const ZnChar* text, CSafeStringBuilder& out)
{
    for (; text && *text; ++text) {
        if (IsUnreserved(*text))
            out.AppendChar(*text);
        else
            AppendEscape(*text, out);
    }
}

void ZnTextEncoding::EscapeQueryDelimiters(const ZnChar* text, CSafeStringBuilder& out)
{
    for (; text && *text; ++text) {
        if (*text == '%' || *text == '&' || *text == '=')
            AppendEscape(*text, out);
        else
            out.AppendChar(*text);
    }
}

QCString ZnTextEncoding::UrlDecodeText(const ZnChar* text, int length)
{
    return UrlDecodeQCString(QCString(text, length));
}

QCString ZnTextEncoding::UrlDecodeQCString(const QString& text)
{
    return UrlDecodeWide(ToZnChars(text));
}

QCString ZnTextEncoding::UrlDecodeWide(const ZnChar* text)
{
    CSafeStringBuilder out;
    UrlDecode(text, out);
    return out.GetQCString();
}

void ZnTextEncoding::UrlDecode(const ZnChar* text, CSafeStringBuilder& out)
{
    while (text && *text)
        out.AppendChar(UrlDecodeChar(&text));
}

ZnChar ZnTextEncoding::UrlDecodeChar(const ZnChar** cursor)
{
    const ZnChar unit = *(*cursor)++;
    if (unit == '+')
        return ' ';
    if (unit != '%')
        return unit;
    const int high = HexDigitValue((*cursor)[0]);
    const int low = high < 0 ? -1 : HexDigitValue((*cursor)[1]);
    if (low < 0)
        return unit;
    *cursor += 2;
    return static_cast<ZnChar>(high * 16 + low);
}
