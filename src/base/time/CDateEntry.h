#pragma once

#include "base/time/COleDateTime.h"

// What a date field accepts. A null limit is none.
struct CDateEntryLimits
{
    // The first year that two digits can mean, set to 75 years ago when it is below 0.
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

    // False when the text is no date. Outside the limits, when they are to be checked, the
    // value also becomes null.
    bool Parse(const QString& text);
    bool Parse(const ZnChar* text) { return Parse(ToQString(text)); }
    bool ParseInRange(const QString& text) { return Parse(text) && IsInRange(); }
    // A value outside the limits becomes null.
    bool IsInRange();

    COleDateTime value;
    CDateEntryLimits limits;
};
