#include "base/text/Accents.h"

#include "base/strings/Digits.h"

#include <algorithm>
#include <iterator>

namespace {

// The ranges must be in ascending order. Characters outside them stay as they are.
// clang-format off
constexpr struct { ZnChar first; ZnChar last; const char* text; } plainLetters[] = {
    {0xC0, 0xC5, "A"}, {0xC6, 0xC6, "AE"}, {0xC7, 0xC7, "C"}, {0xC8, 0xCB, "E"}, {0xCC, 0xCF, "I"},
    {0xD0, 0xD0, "D"}, {0xD1, 0xD1, "N"}, {0xD2, 0xD6, "O"}, {0xD9, 0xDC, "U"}, {0xDD, 0xDD, "Y"},
    {0xDF, 0xDF, "ss"},
    {0xE0, 0xE5, "a"}, {0xE6, 0xE6, "ae"}, {0xE7, 0xE7, "c"}, {0xE8, 0xEB, "e"}, {0xEC, 0xEF, "i"},
    {0xF0, 0xF0, "d"}, {0xF1, 0xF1, "n"}, {0xF2, 0xF6, "o"}, {0xF9, 0xFC, "u"}, {0xFD, 0xFD, "y"},
    {0xFF, 0xFF, "y"},
    // Combining marks.
    {0x300, 0x36F, ""}, {0x1AB0, 0x1AFF, ""}, {0x1DC0, 0x1DFF, ""}, {0x20D0, 0x20FF, ""},
};
// clang-format on

void AppendKey(QString& key, const QString& text)
{
    for (const QChar character : text) {
        if (const ZnChar folded = KeyCharacter(character.unicode()))
            key += QChar(folded);
    }
}

} // namespace

QCString RemoveAccents(const QString& text)
{
    QString plain;
    plain.reserve(text.size());
    for (const QChar character : text) {
        const ZnChar unit = character.unicode();
        const auto range = std::find_if(std::begin(plainLetters), std::end(plainLetters),
            [unit](const auto& letters) { return unit <= letters.last; });
        if (range != std::end(plainLetters) && unit >= range->first)
            plain += QLatin1String(range->text);
        else
            plain += character;
    }
    return plain;
}

ZnChar KeyCharacter(ZnChar character)
{
    // The keys of the characters from À to ÿ; a blank means that the character has no key.
    constexpr char accented[] = "AAAAAAACEEEEIIIIDNOOOOO OUUUUY SAAAAAAACEEEEIIIIDNOOOOO  UUUUY Y";
    if (IsDigit(character) || (character >= 'A' && character <= 'Z'))
        return character;
    if (character >= 'a' && character <= 'z')
        return character - 'a' + 'A';
    if (character >= 0xC0 && character <= 0xFF)
        return accented[character - 0xC0] == ' ' ? ZnChar(0) : ZnChar(accented[character - 0xC0]);
    switch (character) {
    // These are Š, Œ and Ÿ in Windows-1252 text that was read as Latin-1.
    case 0x8A:
    case 0x9A: return 'S';
    case 0x8C:
    case 0x9C: return 'O';
    case 0x9F: return 'Y';
    case 0xB5: return 'M';
    default: return 0;
    }
}

QCString BuildSearchKey(const QString& first, const QString& second)
{
    QString key;
    key.reserve(first.size() + second.size() + 1);
    AppendKey(key, second);
    key += ' ';
    AppendKey(key, first);
    return key;
}
