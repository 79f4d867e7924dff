#pragma once

#include "base/strings/QCString.h"

#include <QByteArray>

// Single-byte text of files and old records. It differs from CodePage in what it does
// with the bytes that files hold by mistake: 0x88 reads as '^', and the five undefined
// bytes as U+FFFD.
namespace ZnTextEncoding {

ZnChar Cp1252ToUnicode(unsigned char byte);
// For bytes that were read as Latin-1; characters above U+00FF stay.
ZnChar Cp1252ToUnicode(ZnChar unit);
inline QChar Cp1252ToUnicode(QChar unit) { return QChar(Cp1252ToUnicode(static_cast<ZnChar>(unit.unicode()))); }

// '?' for what the code page lacks.
unsigned char UnicodeToCp1252(ZnChar unit);

// Reads up to a NUL, the length (negative: none) or the capacity (0: none), whichever
// comes first, and returns how many bytes. The NUL is written when there is room left.
int Cp1252ToWide(const char* source, int length, ZnChar* destination, int capacity);
inline int Cp1252ToWide(const char* source, ZnChar* destination, int capacity)
{
    return Cp1252ToWide(source, -1, destination, capacity);
}
// The same, returning the bytes that the result takes with its NUL.
inline int Cp1252ToWideSize(const char* source, int length, ZnChar* destination, int capacity)
{
    return 2 * Cp1252ToWide(source, length, destination, capacity) + 2;
}

// Makes Windows-1252 text of a text that was read as Latin-1, up to its first NUL.
void Cp1252FixInPlace(ZnChar* text);
void Cp1252FixInPlace(QString& text);

// One Latin-1 byte for the text at the cursor: a combining mark and the letter behind
// it become one character where Latin-1 has it. '?' for what it lacks.
unsigned char UnicodeToLatin1Step(const ZnChar** cursor);
QByteArray WideToLatin1(const QString& text);
// The same for as many units as the smaller of length and capacity, without a terminator. Returns
// how many units were used, which is more than the bytes written when marks were folded.
int WideToLatin1(const ZnChar* source, int length, char* destination, int capacity);

} // namespace ZnTextEncoding
