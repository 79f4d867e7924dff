#pragma once

#include "base/strings/Digits.h"
#include "base/strings/SafeString.h"

// Small readers and writers for whole numbers and file names in raw text. None allocates; numbers wrap at 32 bits.

// Reads at most maxCount decimal digits and moves the cursor behind them.
int ReadDecimal(const char*& cursor, int maxCount);
int ReadDecimal(const ZnChar*& cursor, int maxCount);

// Reads digits of a radix from 2 to 36 from the first count characters; end receives the position behind them.
int ParseUnsignedRadix(const ZnChar* text, const ZnChar*& end, int count, int radix);
// Like ParseUnsignedRadix, but accepts a sign, which takes up one of the count characters.
int ParseIntegerRadix(const ZnChar* text, const ZnChar*& end, int count, int radix);

// Writes value at the start of the view and advances the view. The number is padded to width digits with fill; blanks
// go before the sign, any other fill behind it. The value 0 is written as padding only.
void AppendInteger(CSafeStringPtr& view, int value, int radix, int width, ZnChar fill);
void AppendCharAdvance(CSafeStringPtr& view, ZnChar character);

// Returns the part of the path behind its last separator. The path ends at end, or at its terminator when end is null;
// a separator right before end is ignored. otherSeparator is recognised only when both is true.
const ZnChar* FindFileNamePart(const ZnChar* path, const ZnChar* end, bool both, ZnChar separator,
    ZnChar otherSeparator);
