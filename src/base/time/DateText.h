#pragma once

#include "base/strings/QCString.h"
#include "base/time/COleDateTime.h"

// The compact date texts that are exchanged with the web service, and the field readers that COleDateTime's parsers
// use. Every text ends at its first NUL.

// Reads year, month, day, hour, minute and second; one separator may stand between them
// ("20240315083000", "2024-03-15", "2024/3/15 8:05"). Only an empty text gives false and a
// null value; one that is no date gives 30 December 1899 and true. The cursor moves behind
// what was used.
bool ParseDateTimeTextAt(const ZnChar** cursor, COleDateTime& value);
bool ParseDateTimeTextAt(const char** cursor, COleDateTime& value);
bool ParseDateTimeTextAt(const ZnChar* text, const ZnChar** end, COleDateTime& value);
bool ParseDateTimeTextAt(const char* text, const char** end, COleDateTime& value);
inline bool ParseDateTimeText(const ZnChar* text, COleDateTime& value)
{
    return ParseDateTimeTextAt(&text, value);
}
inline bool ParseDateTimeText(const char* text, COleDateTime& value)
{
    return ParseDateTimeTextAt(&text, value);
}
inline bool ParseDateTimeText(const QString& text, COleDateTime& value)
{
    return ParseDateTimeText(ToZnChars(text), value);
}

// True for every text that isn't empty, because ParseDateTimeText accepts all of those.
bool IsDateTimeText(const ZnChar* text);
bool IsDateTimeText(const char* text);
inline bool IsDateTimeText(const QString& text)
{
    return IsDateTimeText(ToZnChars(text));
}

// These write "20240315083000" and "20240315". A value that isn't valid gives an empty text.
QCString FormatDateTimeCompact(const COleDateTime& value);
QCString FormatDateCompact(const QDate& date);

// These read a count of milliseconds since 30 December 1899. A count of 0 gives a null value and false.
bool ParseMSecsText(const char* text, COleDateTime& value);
bool ParseMSecsText(const ZnChar* text, COleDateTime& value);

// Reads one number of a date. When separator is a space, '-', '/' or ':', the number may have any length; otherwise it
// has at most width characters. A negative number leaves the cursor where it was.
int ParseDateField(const ZnChar** cursor, int width, ZnChar separator);

// These return 0 to 11 when the text begins with that month's name in the default locale, and -1 otherwise. The cursor
// doesn't move.
int MatchMonthName(const ZnChar** cursor);
int MatchMonthNameShort(const ZnChar** cursor);
