#include "base/text/CXmlEscaper.h"

#include "base/strings/SafeString.h"
#include "base/text/XmlCharacterReference.h"
#include "base/text/XmlEntities.h"

#include <QChar>

namespace {

unsigned GetEntityGroups(unsigned flags)
{
    const unsigned markup = flags & CXmlEscaper::EscapeMarkup ? XmlEntity::Markup : 0u;
    const unsigned quotes = flags & CXmlEscaper::EscapeQuotes ? XmlEntity::Quotes : 0u;
    return markup | quotes;
}

void AppendCharacter(char32_t character, CSafeStringBuilder& out)
{
    if (QChar::requiresSurrogates(character)) {
        out.AppendChar(QChar::highSurrogate(character));
        out.AppendChar(QChar::lowSurrogate(character));
    } else {
        out.AppendChar(static_cast<ZnChar>(character));
    }
}

void AppendCharacter(char32_t character, CSafeStringBuilderA& out)
{
    out.AppendChar(character > 0xFF ? '?' : static_cast<char>(character));
}

} // namespace

template<class Char, class Builder> void CXmlEscaper::EscapeXmlCharToBuilder(const Char* cursor, Builder& out) const
{
    const ZnChar character = ToZnChar(*cursor);
    if (const XmlEntity* const entity = FindXmlEntity(character, GetEntityGroups(Flags)))
        out.AppendA(entity->text.data());
    else if (!IsXmlControl(character))
        AppendCharacter(character, out);
}

template<class Char, class Builder> void CXmlEscaper::EscapeXmlToBuilder(const Char* text, Builder& out) const
{
    for (; text && *text; ++text)
        EscapeXmlCharToBuilder(text, out);
}

template<class Char, class Builder> void CXmlEscaper::DecodeXmlEntity(const Char** cursor, Builder& out)
{
    const Char* const text = *cursor;
    if (*text != '&')
        return;
    const Char* const end = text + BoundedTextLength(text, XmlCharacterReference::MaxLength);
    if (const XmlEntity* const entity = MatchXmlEntity(text, end, XmlEntity::Markup | XmlEntity::Quotes)) {
        AppendCharacter(entity->character, out);
        *cursor += entity->GetLength();
        return;
    }
    const auto reference = ReadXmlCharacterReference(text, end);
    AppendCharacter(reference.length ? reference.character : '&', out);
    *cursor += reference.length ? reference.length : 1;
}

#define ZN_INSTANTIATE(Char, Builder)                                                                                  \
    template void CXmlEscaper::EscapeXmlCharToBuilder(const Char*, Builder&) const;                                    \
    template void CXmlEscaper::EscapeXmlToBuilder(const Char*, Builder&) const;                                        \
    template void CXmlEscaper::DecodeXmlEntity(const Char**, Builder&);
ZN_INSTANTIATE(char, CSafeStringBuilderA)
ZN_INSTANTIATE(char, CSafeStringBuilder)
ZN_INSTANTIATE(ZnChar, CSafeStringBuilderA)
ZN_INSTANTIATE(ZnChar, CSafeStringBuilder)
#undef ZN_INSTANTIATE

QCString EscapeXmlText(const ZnChar* text, int flags)
{
    if (flags == 0)
        return text;
    CXmlEscaper escaper;
    if (flags & (XmlTextMarkup | XmlTextAscii))
        escaper.Flags = CXmlEscaper::EscapeMarkup;
    CSafeStringBuilder out;
    for (; text && *text; ++text) {
        const bool isAscii = *text >= ' ' && *text < 0x7F;
        const bool isReference = ((flags & XmlTextP) && IsXmlTextP(text)) || ((flags & XmlTextAscii) && !isAscii);
        if (isReference && !IsXmlControl(*text))
            AppendXmlReference(*text, 16, out);
        else
            escaper.EscapeXmlCharToBuilder(text, out);
    }
    return out.GetQCString();
}
