#pragma once

#include "base/time/COleDateTime.h"

namespace Zadeve {

struct CCurrentWeek;

class CCurrentWeekBackend
{
public:
    virtual ~CCurrentWeekBackend() = default;

    // The live row valid on the day; the first one for a null date. False, and the
    // record untouched, when there is none.
    virtual bool FindCurrentWeek(const COleDateTime& date, CCurrentWeek& week) = 0;
};

} // namespace Zadeve
