#include "base/text/Cp1252.h"

#include "platform/text/CodePage.h"

#include <algorithm>
#include <cstring>

namespace {

constexpr ZnChar replacement = 0xFFFD;

bool IsUpperControl(ZnChar unit)
{
    return unit >= 0x80 && unit <= 0x9F;
}

// For each combining mark, folds lists the Latin-1 bytes that it forms with these letters; '?' means none.
constexpr char letters[] = "AEIOUYNaeiouyn";
constexpr struct
{
    ZnChar mark;
    const char* bytes;
} folds[] = {
    {0x300, "\xC0\xC8\xCC\xD2\xD9??\xE0\xE8\xEC\xF2\xF9??"},
    {0x301, "\xC1\xC9\xCD\xD3\xDA\xDD?\xE1\xE9\xED\xF3\xFA\xFD?"},
    {0x302, "\xC2\xCA\xCE\xD4\xDB??\xE2\xEA\xEE\xF4\xFB??"},
    {0x303, "\xC3??\xD5\xDA?\xD1\xE3??\xF5??\xF1"},
    {0x307, "\xC5??????\xE5??????"},
    {0x308, "\xC4\xCB\xCF\xD6\xDC??\xE4\xEB\xEF\xF6\xFC\xFF?"},
};

unsigned char FoldMark(ZnChar mark, ZnChar letter)
{
    const char* place = letter && letter < 0x80 ? std::strchr(letters, static_cast<char>(letter)) : nullptr;
    for (const auto& fold : folds) {
        if (fold.mark == mark && place)
            return static_cast<unsigned char>(fold.bytes[place - letters]);
    }
    return '?';
}

} // namespace

ZnChar ZnTextEncoding::Cp1252ToUnicode(unsigned char byte)
{
    if (byte == 0x88)
        return '^';
    const ZnChar unit = CodePage::ToUnicode(byte);
    return IsUpperControl(unit) ? replacement : unit;
}

ZnChar ZnTextEncoding::Cp1252ToUnicode(ZnChar unit)
{
    return unit <= 0xFF ? Cp1252ToUnicode(static_cast<unsigned char>(unit)) : unit;
}

unsigned char ZnTextEncoding::UnicodeToCp1252(ZnChar unit)
{
    if (unit == replacement)
        return 0xFD;
    const unsigned char byte = CodePage::FromUnicode(unit);
    return byte == 0x88 || IsUpperControl(unit) ? '?' : byte;
}

int ZnTextEncoding::Cp1252ToWide(const char* source, int length, ZnChar* destination, int capacity)
{
    int count = 0;
    for (; count != length && source[count]; ++count) {
        if (capacity > 0 && count == capacity)
            return count;
        destination[count] = Cp1252ToUnicode(static_cast<unsigned char>(source[count]));
    }
    if (capacity == 0 || count < capacity)
        destination[count] = 0;
    return count;
}

void ZnTextEncoding::Cp1252FixInPlace(ZnChar* text)
{
    for (; text && *text; ++text)
        *text = Cp1252ToUnicode(*text);
}

void ZnTextEncoding::Cp1252FixInPlace(QString& text)
{
    for (QChar& character : text) {
        if (character.isNull())
            break;
        character = Cp1252ToUnicode(character);
    }
}

unsigned char ZnTextEncoding::UnicodeToLatin1Step(const ZnChar** cursor)
{
    const ZnChar unit = *(*cursor)++;
    if (unit <= 0xFF)
        return IsUpperControl(unit) ? '?' : static_cast<unsigned char>(unit);
    const unsigned char folded = FoldMark(unit, **cursor);
    if (folded != '?')
        ++*cursor;
    return folded;
}

QByteArray ZnTextEncoding::WideToLatin1(const QString& text)
{
    QByteArray bytes;
    bytes.reserve(text.size());
    const ZnChar* at = ToZnChars(text);
    for (const ZnChar* const end = at + text.size(); at < end;)
        bytes.append(static_cast<char>(UnicodeToLatin1Step(&at)));
    return bytes;
}

int ZnTextEncoding::WideToLatin1(const ZnChar* source, int length, char* destination, int capacity)
{
    // A terminated copy keeps a mark at the end from looking beyond the source.
    const int count = std::max(0, std::min(length, capacity));
    const QString text = ToQString(source, count < length ? count + 1 : count);
    const ZnChar* const begin = ToZnChars(text);
    const ZnChar* at = begin;
    while (at < begin + count)
        *destination++ = static_cast<char>(UnicodeToLatin1Step(&at));
    return static_cast<int>(at - begin);
}
