#pragma once

#include "base/strings/Digits.h"
#include "base/strings/SafeString.h"

// Whole numbers and file names in raw text, without allocation. Numbers wrap at 32 bits.

// At most maxCount decimal digits; the cursor moves behind them.
int ReadDecimal(const char*& cursor, int maxCount);
int ReadDecimal(const ZnChar*& cursor, int maxCount);

// Digits of radix, 2 to 36, from the first count characters; end is where they stop.
int ParseUnsignedRadix(const ZnChar* text, const ZnChar*& end, int count, int radix);
// With a sign in front, which counts as a character.
int ParseIntegerRadix(const ZnChar* text, const ZnChar*& end, int count, int radix);

// Writes value at the view's begin and moves that on. width counts digits; what is
// missing is filled, a blank in front of the sign and anything else behind it. 0 has no
// digit of its own.
void AppendInteger(CSafeStringPtr& view, int value, int radix, int width, ZnChar fill);
void AppendCharAdvance(CSafeStringPtr& view, ZnChar character);

// What follows the last separator before end, which may be null; one right before end
// doesn't count. otherSeparator counts only with both.
const ZnChar* FindFileNamePart(
    const ZnChar* path, const ZnChar* end, bool both, ZnChar separator, ZnChar otherSeparator);
