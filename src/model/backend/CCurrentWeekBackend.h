#pragma once

#include "base/time/COleDateTime.h"

namespace Zadeve {

struct CCurrentWeek;

// Reads where the school stands in its week cycle.
class CCurrentWeekBackend
{
public:
    virtual ~CCurrentWeekBackend() = default;

    // Reads the row that is valid on the day and not deleted; a null date matches any day. Returns false and leaves the
    // record untouched when there is no such row.
    virtual bool FindCurrentWeek(const COleDateTime& date, CCurrentWeek& week) = 0;
};

} // namespace Zadeve
