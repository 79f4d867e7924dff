#pragma once

#include "base/time/COleDateTime.h"

namespace Zadeve {

struct CWeekCount;

// Reads how many weeks the school's week cycle has.
class CWeekCountBackend
{
public:
    virtual ~CWeekCountBackend() = default;

    // Reads the row that is valid on the day; a null date matches any day. Returns false and leaves the record
    // untouched when there is no such row.
    virtual bool FindWeekCount(const COleDateTime& date, CWeekCount& weekCount) = 0;
};

} // namespace Zadeve
