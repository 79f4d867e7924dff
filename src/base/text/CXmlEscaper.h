#pragma once

#include "base/strings/CSafeStringBuilder.h"

// Escapes text for XML and HTML, and decodes it again, into a builder. Both text and builder may be narrow (Latin-1) or
// wide; a narrow builder receives '?' for characters beyond Latin-1.
class CXmlEscaper
{
public:
    enum Flag : unsigned {
        EscapeQuotes = 2, // "&quot;" and "&#39;"
        EscapeMarkup = 4, // "&amp;", "&lt;" and "&gt;"
        EscapeAll = EscapeQuotes | EscapeMarkup
    };

    explicit CXmlEscaper(unsigned flags = 0) : Flags(flags) {}

    // Control characters other than TAB, LF and CR are dropped.
    template<class Char, class Builder> void EscapeXmlToBuilder(const Char* text, Builder& out) const;
    // Escapes only the character at the cursor.
    template<class Char, class Builder> void EscapeXmlCharToBuilder(const Char* cursor, Builder& out) const;

    // Decodes the reference at the cursor and moves behind it: "&amp;", "&lt;", "&gt;",
    // "&quot;" or a character number. Any other '&' is taken as it is; at any other
    // character nothing happens.
    template<class Char, class Builder> static void DecodeXmlEntity(const Char** cursor, Builder& out);
    template<class Char, class Builder> static void DecodeXmlEntityAt(const Char* cursor, Builder& out)
    {
        DecodeXmlEntity(&cursor, out);
    }

    unsigned Flags;
};

// Selects what EscapeXmlText writes as a reference. Unless flags is 0, it also drops control characters other than TAB,
// LF and CR.
enum XmlTextFlag {
    XmlTextMarkup = 1, // "&", "<" and ">"
    XmlTextP = 2,      // the letter P, in either case, before an O or at the end of the text
    XmlTextAscii = 4   // markup, line breaks, TAB and everything beyond ASCII
};
QCString EscapeXmlText(const ZnChar* text, int flags);

// True when XmlTextP applies to the character at the cursor. The text must be terminated.
inline bool IsXmlTextP(const ZnChar* cursor)
{
    return (cursor[0] | 0x20) == 'p' && (cursor[1] == 0 || (cursor[1] | 0x20) == 'o');
}
// True for the control characters that XML doesn't allow.
inline bool IsXmlControl(ZnChar character)
{
    return character < ' ' && character != '\t' && character != '\n' && character != '\r';
}
// Appends a character reference: "&#80;" with radix 10, "&#x50;" with radix 16.
template<class T> void AppendXmlReference(ZnChar character, int radix, CSafeStringBuilderBase<T>& out)
{
    out.AppendChar('&');
    out.AppendChar('#');
    if (radix == 16)
        out.AppendChar('x');
    out.AppendUInt64(character, radix);
    out.AppendChar(';');
}
