#include "base/text/HexText.h"

#include "base/strings/Digits.h"

#include <algorithm>
#include <type_traits>

namespace {

template<class Char> ZnChar Unit(Char character)
{
    return static_cast<std::make_unsigned_t<Char>>(character);
}

template<class Char> unsigned char TakeLenientPair(const Char** text)
{
    if (!**text)
        return 0;
    const int first = std::max(HexDigitValue(Unit(*(*text)++)), 0);
    if (!**text)
        return static_cast<unsigned char>(first);
    const int second = HexDigitValue(Unit(*(*text)++));
    return static_cast<unsigned char>(second < 0 ? first : first * 16 + second);
}

template<class Char> void ReadLenient(unsigned char* out, const Char* text, unsigned count)
{
    for (unsigned i = 0; i < count; ++i)
        out[i] = text ? TakeLenientPair(&text) : 0;
}

} // namespace

int CHexReader::Digit(ZnChar character)
{
    const int value = HexDigitValue(character);
    if (value < 0)
        ok = false;
    return std::max(value, 0);
}

unsigned char CHexReader::Pair(const ZnChar* digits)
{
    const int high = Digit(digits[0]);
    // When the first character is the terminator, the second must not be read.
    return static_cast<unsigned char>(high * 16 + (digits[0] ? Digit(digits[1]) : 0));
}

bool CHexReader::ReadBytes(const ZnChar* text, unsigned char* bytes)
{
    return ReadBytesN(text, bytes, TextLength(text) / 2 + 1);
}

bool CHexReader::ReadBytesN(const ZnChar* text, unsigned char* bytes, int count)
{
    for (; ok && count > 0 && text && *text; --count, text += 2)
        PairTo(text, bytes++);
    return ok;
}

QCString BytesToHex(const unsigned char* bytes, int count)
{
    QString text(2 * std::max(count, 0), Qt::Uninitialized);
    auto* digits = reinterpret_cast<ZnChar*>(text.data());
    for (int i = 0; i < count; ++i)
        ByteToHex(bytes[i], digits + 2 * i);
    return text;
}

void ByteToHex(unsigned char value, ZnChar* digits)
{
    constexpr char upper[] = "0123456789ABCDEF";
    digits[0] = static_cast<ZnChar>(upper[value >> 4]);
    digits[1] = static_cast<ZnChar>(upper[value & 0xF]);
}

void HexTextToBytes(unsigned char* out, const char* text, unsigned count)
{
    ReadLenient(out, text, count);
}
void HexTextToBytes(unsigned char* out, const ZnChar* text, unsigned count)
{
    ReadLenient(out, text, count);
}
