#include "platform/text/CodePage.h"

#include <algorithm>
#include <cstring>
#include <iterator>

namespace {

// clang-format off
// The characters of the bytes 0x80 to 0x9F. The five bytes without a character keep their own code.
constexpr char16_t upperControls[] = {
    0x20AC, 0x0081, 0x201A, 0x0192, 0x201E, 0x2026, 0x2020, 0x2021,
    0x02C6, 0x2030, 0x0160, 0x2039, 0x0152, 0x008D, 0x017D, 0x008F,
    0x0090, 0x2018, 0x2019, 0x201C, 0x201D, 0x2022, 0x2013, 0x2014,
    0x02DC, 0x2122, 0x0161, 0x203A, 0x0153, 0x009D, 0x017E, 0x0178,
};
// clang-format on

} // namespace

char16_t CodePage::ToUnicode(unsigned char byte)
{
    return byte >= 0x80 && byte < 0xA0 ? upperControls[byte - 0x80] : byte;
}

unsigned char CodePage::FromUnicode(char16_t character)
{
    if (character < 0x80 || (character >= 0xA0 && character <= 0xFF))
        return static_cast<unsigned char>(character);
    const auto found = std::find(std::begin(upperControls), std::end(upperControls), character);
    if (found == std::end(upperControls))
        return '?';
    return static_cast<unsigned char>(0x80 + std::distance(std::begin(upperControls), found));
}

QString CodePage::ToUnicode(const char* bytes, int length)
{
    if (!bytes)
        return {};
    if (length < 0)
        length = static_cast<int>(std::strlen(bytes));
    QString text(length, Qt::Uninitialized);
    std::transform(bytes, bytes + length, text.begin(),
        [](char byte) { return QChar(ToUnicode(static_cast<unsigned char>(byte))); });
    return text;
}

QString CodePage::ToUnicode(const QByteArray& bytes)
{
    return ToUnicode(bytes.constData(), bytes.size());
}

QByteArray CodePage::FromUnicode(QStringView text)
{
    QByteArray bytes(static_cast<int>(text.size()), Qt::Uninitialized);
    std::transform(text.begin(), text.end(), bytes.begin(),
        [](QChar character) { return static_cast<char>(FromUnicode(character.unicode())); });
    return bytes;
}
