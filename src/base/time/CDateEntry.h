#pragma once

#include "base/time/COleDateTime.h"

// The range of dates that a date field accepts. A null min or max means no limit on that side.
struct CDateEntryLimits
{
    // Sets pivotYear, the first year that two digits can mean, to 75 years ago unless it has been set already.
    void EnsurePivotYear();
    // A year below 100 becomes one of the 100 years from pivotYear on.
    int WidenYear(int year) const;

    bool Contains(const COleDateTime& value) const;

    COleDateTime min;
    COleDateTime max;
    int pivotYear = -1;
    bool checkRange = false;
};

// Reads a date as somebody types it into a field: numbers in the order of the user's short
// date format, anything between them, then perhaps an hour and a minute. A missing year is
// the one that brings the date between the limits, nearest to today.
class CDateEntry
{
public:
    explicit CDateEntry(const CDateEntryLimits& wanted = {}) : limits(wanted) {}

    // Returns false when the text is no date. With limits.checkRange, a date outside the limits also gives false and
    // makes the value null.
    bool Parse(const QString& text);
    bool Parse(const ZnChar* text) { return Parse(ToQString(text)); }
    bool ParseInRange(const QString& text) { return Parse(text) && IsInRange(); }
    // Returns false and makes the value null when the value lies outside the limits.
    bool IsInRange();

    COleDateTime value;
    CDateEntryLimits limits;
};
