#pragma once

#include "platform/text/ZnChar.h"

// True for '0' to '9' only. QChar::isDigit also accepts the digits of other scripts.
constexpr bool IsDigit(ZnChar character)
{
    return character >= '0' && character <= '9';
}

// NoDigit is too large for every radix, so "DigitValue(c) < radix" tests for a digit of that radix.
constexpr int NoDigit = 36;

// Returns 0 to 9 for a digit, 10 to 35 for an ASCII letter of either case, and NoDigit for anything else.
constexpr int DigitValue(ZnChar character)
{
    if (IsDigit(character))
        return character - '0';
    const int letter = character | 0x20;
    return letter >= 'a' && letter <= 'z' ? letter - 'a' + 10 : NoDigit;
}

// Returns 0 to 15 for a hexadecimal digit, and -1 for any other character.
constexpr int HexDigitValue(ZnChar character)
{
    const int value = DigitValue(character);
    return value < 16 ? value : -1;
}
