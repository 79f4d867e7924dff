#pragma once

#include "base/strings/QCString.h"

#include <QByteArray>

// Converts the Windows-1252 text of files and old records. Unlike CodePage, it reads the byte 0x88 as '^' and the five
// undefined bytes as U+FFFD.
namespace ZnTextEncoding {

ZnChar Cp1252ToUnicode(unsigned char byte);
// Corrects a byte that was read as Latin-1. Characters above U+00FF stay as they are.
ZnChar Cp1252ToUnicode(ZnChar unit);
inline QChar Cp1252ToUnicode(QChar unit)
{
    return QChar(Cp1252ToUnicode(static_cast<ZnChar>(unit.unicode())));
}

// Returns '?' for a character that the code page lacks.
unsigned char UnicodeToCp1252(ZnChar unit);

// Converts up to a NUL, length or capacity, whichever comes first; a negative length and a capacity of 0 mean no limit.
// Returns the number of bytes converted. The result is terminated only when there is room left.
int Cp1252ToWide(const char* source, int length, ZnChar* destination, int capacity);
inline int Cp1252ToWide(const char* source, ZnChar* destination, int capacity)
{
    return Cp1252ToWide(source, -1, destination, capacity);
}
// Does the same, but returns the size of the result in bytes, including its NUL.
inline int Cp1252ToWideSize(const char* source, int length, ZnChar* destination, int capacity)
{
    return 2 * Cp1252ToWide(source, length, destination, capacity) + 2;
}

// Corrects Windows-1252 text that was read as Latin-1, up to its first NUL.
void Cp1252FixInPlace(ZnChar* text);
void Cp1252FixInPlace(QString& text);

// Returns the Latin-1 byte for the character at the cursor, or '?' when there is none, and advances the cursor. A
// combining mark and the letter behind it become one byte where Latin-1 has that accented letter.
unsigned char UnicodeToLatin1Step(const ZnChar** cursor);
QByteArray WideToLatin1(const QString& text);
// Converts as many units as the smaller of length and capacity, and writes no terminator. Returns the number of units
// read, which exceeds the bytes written when marks were combined with letters.
int WideToLatin1(const ZnChar* source, int length, char* destination, int capacity);

} // namespace ZnTextEncoding
