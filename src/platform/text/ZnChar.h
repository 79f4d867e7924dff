#pragma once

#include <QString>

#include <string>

// One UTF-16 unit: the character of every wide text in the system. Literals are
// written u"..."; QStringView takes a pointer and a length as they are.
using ZnChar = char16_t;

// The character of a Latin-1 byte; the second form lets templates take both kinds of text.
constexpr ZnChar ToZnChar(char byte)
{
    return static_cast<unsigned char>(byte);
}
constexpr ZnChar ToZnChar(ZnChar character)
{
    return character;
}

// Returns the number of characters before the terminator, or 0 for a null text.
inline int TextLength(const ZnChar* text)
{
    return text ? static_cast<int>(std::char_traits<ZnChar>::length(text)) : 0;
}

inline int TextLength(const char* text)
{
    return text ? static_cast<int>(std::char_traits<char>::length(text)) : 0;
}

// Takes the units as they are: a leading U+FEFF or U+FFFE is a character, not a byte order mark.
// A null text gives a null QString. A negative length reads up to the terminator.
inline QString ToQString(const ZnChar* text, int length = -1)
{
    return QString(reinterpret_cast<const QChar*>(text), length);
}

// Returns the string's own zero-terminated buffer, which is valid until the string changes or is destroyed.
inline const ZnChar* ToZnChars(const QString& text)
{
    return reinterpret_cast<const ZnChar*>(text.utf16());
}
