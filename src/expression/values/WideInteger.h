#pragma once

// A signed integer of 128 bits, in which the product of two 64-bit numbers can't overflow. Fractions and money
// calculate in it.
__extension__ typedef __int128 Wide;

constexpr Wide Absolute(Wide value)
{
    return value < 0 ? -value : value;
}
