#include "base/text/TextEscapes.h"

#include "base/strings/Digits.h"
#include "base/strings/SafeString.h"
#include "base/text/CXmlEscaper.h"
#include "base/text/NumberText.h"
#include "base/text/WhiteSpace.h"
#include "base/text/XmlCharacterReference.h"
#include "base/text/XmlEntities.h"

#include <cstring>

namespace {

bool TakeEntity(const ZnChar** cursor, CSafeStringBuilder& out)
{
    const ZnChar* const end = *cursor + BoundedTextLength(*cursor, XmlEntity::MaxLength);
    const XmlEntity* const entity = MatchXmlEntity(*cursor, end, XmlEntity::Markup);
    if (!entity)
        return false;
    out.AppendChar(entity->character);
    *cursor += entity->GetLength();
    return true;
}

bool TakeCharacterNumber(const ZnChar** cursor, CSafeStringBuilder& out)
{
    const ZnChar* const end = *cursor + BoundedTextLength(*cursor, XmlCharacterReference::MaxLength);
    const XmlCharacterReference reference = ReadXmlCharacterReference(*cursor, end);
    // Qt's conversion would take U+FEFF and U+FFFE for byte order marks.
    if (QChar::requiresSurrogates(reference.character))
        out.AppendQString(QString::fromUcs4(&reference.character, 1));
    else if (reference.character)
        out.AppendChar(static_cast<ZnChar>(reference.character));
    *cursor += reference.length;
    return reference.length > 0;
}

// Appends the character whose number stands at the cursor. Does nothing when there is no digit.
void AppendNumber(const ZnChar** cursor, int radix, CSafeStringBuilder& out)
{
    const int digit = HexDigitValue(**cursor);
    if (digit >= 0 && digit < radix)
        out.AppendChar(static_cast<ZnChar>(WideToLong(*cursor, cursor, radix)));
}

// The cursor must be behind the backslash, and not at the end of the text.
void TakeCEscape(const ZnChar** cursor, CSafeStringBuilder& out)
{
    constexpr char letters[] = "abfnrtv'\"";
    constexpr char characters[] = "\a\b\f\n\r\t\v'\"";
    const ZnChar next = **cursor;
    if (next == 'x') {
        ++*cursor;
        AppendNumber(cursor, 16, out);
    } else if (IsDigit(next)) {
        AppendNumber(cursor, 8, out);
    } else {
        const char* letter = next < 0x80 ? std::strchr(letters, static_cast<char>(next)) : nullptr;
        out.AppendChar(letter ? static_cast<ZnChar>(characters[letter - letters]) : next);
        ++*cursor;
    }
}

} // namespace

QCString DecodeEntities(const ZnChar* text)
{
    CSafeStringBuilder out;
    DecodeEntitiesAppend(text, out);
    return out.GetQCString();
}

void DecodeEntitiesAppend(const ZnChar* text, CSafeStringBuilder& out)
{
    while (text && *text) {
        if (*text != '&' || !(TakeEntity(&text, out) || TakeCharacterNumber(&text, out)))
            out.AppendChar(*text++);
    }
}

QCString EscapeEntities(const ZnChar* text)
{
    CSafeStringBuilder out;
    EscapeXmlEntities(text, out);
    return out.GetQCString();
}

void EscapeXmlEntities(const ZnChar* text, CSafeStringBuilder& out)
{
    CXmlEscaper(CXmlEscaper::EscapeMarkup).EscapeXmlToBuilder(text, out);
}

QCString DecodeCEscapes(const ZnChar* text)
{
    CSafeStringBuilder out;
    while (text && *text) {
        const ZnChar character = *text++;
        // A backslash at the very end stands for itself.
        if (character == '\\' && *text)
            TakeCEscape(&text, out);
        else
            out.AppendChar(character);
    }
    return out.GetQCString();
}

QCString ParseCString(const ZnChar* text, const ZnChar** next)
{
    *next = nullptr;
    if (!text)
        return {};
    SkipAsciiSpaces(&text);
    if (*text != '"')
        return DecodeCEscapes(text);
    const ZnChar* end = ++text;
    while (*end && *end != '"')
        end += *end == '\\' && end[1] ? 2 : 1;
    if (*end)
        *next = end + 1;
    return DecodeCEscapes(QCString(text, static_cast<int>(end - text)).GetWideBuffer());
}
