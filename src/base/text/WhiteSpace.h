#pragma once

#include "platform/text/ZnChar.h"

#include <QString>

// The functions here use three definitions of white space. A "space" is TAB, LF, VT, FF, CR or ' '. A "blank" is TAB,
// LF, CR or ' '. "Unicode white space" is what QChar::isSpace accepts.

constexpr bool IsWhiteSpace(ZnChar character)
{
    return (character >= 9 && character <= 13) || character == ' ';
}
constexpr bool IsSpaceChar(char character)
{
    return IsWhiteSpace(static_cast<unsigned char>(character));
}

// These move the cursor over spaces and return the character at which it stops.
char SkipAsciiSpacesA(const char** cursor);
ZnChar SkipAsciiSpaces(const ZnChar** cursor);

// These return the position of the first character that isn't a blank. They stop at end, when that is given.
const char* SkipBlanksA(const char* text, const char* end = nullptr);
const ZnChar* SkipBlanks(const ZnChar* text, const ZnChar* end = nullptr);

// Moves the cursor over Unicode white space, never past the terminator.
void SkipSpaces(const ZnChar** cursor);

// These trim Unicode white space in place.
QString& TrimSpaces(QString& text);
QString& TrimLeftSpaces(QString& text);
QString& TrimRightSpaces(QString& text);
inline void TrimString(QString& text)
{
    TrimSpaces(text);
}
// Trims spaces in place, but no other Unicode white space.
void TrimWide(ZnChar* text);

// These trim the characters of a set in place. A null or empty set removes nothing.
QString& TrimLeftChars(QString& text, const ZnChar* set);
QString& TrimRightChars(QString& text, const ZnChar* set);
