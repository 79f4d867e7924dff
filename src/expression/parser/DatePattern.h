#pragma once

#include "platform/text/ZnChar.h"

#include <QDateTime>

// Reads a date-time against a pattern. Each of the letters y, m, d, h, n (minute) and s reads one digit, if there is
// one. Other characters, and letters after a backslash, must match exactly; of those inside [brackets], one match is
// enough. The text may end before the pattern does. The input moves behind what was read, and the result is false when
// that is no valid date-time.
bool ParseDateTimeByPattern(QDateTime* out, const ZnChar** input, const ZnChar* pattern);
// Like ParseDateTimeByPattern, but each letter reads a whole number and skips the character behind it. The other
// characters of the pattern are ignored.
bool ParseDateTimeNumbers(QDateTime* out, const ZnChar** input, const ZnChar* pattern);

// Appends the digit at the input to value and moves past it. Returns false when there is no digit.
bool ReadDigit(int* value, const ZnChar** input);
