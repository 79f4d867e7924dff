#pragma once

#include "base/time/COleDateTime.h"

namespace Zadeve {

struct CWeekCount;

class CWeekCountBackend
{
public:
    virtual ~CWeekCountBackend() = default;

    // The row valid on the day; the first one for a null date. False, and the record
    // untouched, when there is none.
    virtual bool FindWeekCount(const COleDateTime& date, CWeekCount& weekCount) = 0;
};

} // namespace Zadeve
