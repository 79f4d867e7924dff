#pragma once

#include <QByteArray>
#include <QString>
#include <QStringView>

// Windows-1252: what "ANSI" and "the default codec" mean in every file and
// message of the system, whatever the desktop's own encoding is.
namespace CodePage {

constexpr unsigned Number = 1252;

QString ToUnicode(const char* bytes, int length = -1);
QString ToUnicode(const QByteArray& bytes);

// Characters that the code page lacks become '?'.
QByteArray FromUnicode(QStringView text);

// These convert a single byte or character. A character that the code page lacks becomes '?'.
char16_t ToUnicode(unsigned char byte);
unsigned char FromUnicode(char16_t character);

} // namespace CodePage
