#pragma once

#include "base/strings/Digits.h"

// A numeric character reference, "&#65;" or "&#x41;".
struct XmlCharacterReference
{
    static constexpr int MaxLength = 32;

    char32_t character = 0;
    int length = 0; // 0 when the text doesn't begin with a reference.
};

// Reads the reference with which the text begins, no further than end. Numbers beyond Unicode are refused. Surrogates
// are accepted, because some writers escape the two units of a pair separately.
template<class T> XmlCharacterReference ReadXmlCharacterReference(const T* begin, const T* end)
{
    const T* at = begin;
    if (end - at < 4 || at[0] != '&' || at[1] != '#')
        return {};
    at += 2;
    const unsigned radix = *at == 'x' ? 16 : 10;
    if (radix == 16)
        ++at;

    const T* const digits = at;
    char32_t character = 0;
    for (; at != end && character <= 0x10FFFF; ++at) {
        const auto digit = static_cast<unsigned>(DigitValue(ToZnChar(*at)));
        if (digit >= radix)
            break;
        character = character * radix + digit;
    }
    if (at == digits || at == end || *at != ';' || character > 0x10FFFF)
        return {};
    return {character, static_cast<int>(at + 1 - begin)};
}
