#pragma once

#include "platform/text/ZnChar.h"

#include <QString>

// Three notions of white space live in the system's texts. Space: TAB, LF, VT, FF, CR and
// ' '. Blank: ' ', CR, LF and TAB. Unicode: what QChar::isSpace accepts.

constexpr bool IsWhiteSpace(ZnChar character) { return (character >= 9 && character <= 13) || character == ' '; }
constexpr bool IsSpaceChar(char character) { return IsWhiteSpace(static_cast<unsigned char>(character)); }

// Move the cursor over spaces and return the character that it stops at.
char SkipAsciiSpacesA(const char** cursor);
ZnChar SkipAsciiSpaces(const ZnChar** cursor);

// The first character from text on that is no blank, at most end when it is given.
const char* SkipBlanksA(const char* text, const char* end = nullptr);
const ZnChar* SkipBlanks(const ZnChar* text, const ZnChar* end = nullptr);

// Moves the cursor over Unicode white space, never past the terminator.
void SkipSpaces(const ZnChar** cursor);

// In place, Unicode white space; each returns the string.
QString& TrimSpaces(QString& text);
QString& TrimLeftSpaces(QString& text);
QString& TrimRightSpaces(QString& text);
inline void TrimString(QString& text) { TrimSpaces(text); }
// In place, spaces only.
void TrimWide(ZnChar* text);

// In place, the characters of a set; a null or empty one removes nothing.
QString& TrimLeftChars(QString& text, const ZnChar* set);
QString& TrimRightChars(QString& text, const ZnChar* set);
