#pragma once

#include "platform/text/ZnChar.h"

#include <QDateTime>

// Reads a date-time against a pattern. A letter of y, m, d, h, n (minute) and s takes one
// digit when there is one; everything else must be there as it stands, a backslash takes
// away a letter's meaning. Of what stands between brackets only the digits and, at least,
// one of the other characters must be there. The end of the text ends the pattern too.
// The input moves behind what was read; false when that is no valid date-time.
bool ParseDateTimeByPattern(QDateTime* out, const ZnChar** input, const ZnChar* pattern);
// Here a letter takes a whole number and the character behind it; the rest of the pattern
// takes nothing.
bool ParseDateTimeNumbers(QDateTime* out, const ZnChar** input, const ZnChar* pattern);

// Takes a digit into the value, when there is one.
bool ReadDigit(int* value, const ZnChar** input);
