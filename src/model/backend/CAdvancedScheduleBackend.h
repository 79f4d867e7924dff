#pragma once

#include "base/time/COleDateTime.h"

namespace Zadeve {

class CCourseDays;
class CCoursesForUser;

class CAdvancedScheduleBackend
{
public:
    virtual ~CAdvancedScheduleBackend() = default;

    // Files the hours that the user has of his courses, with their rooms on the date.
    virtual void LoadSchedule(const CCoursesForUser& courses, const COleDateTime& date, CCourseDays& days) = 0;
};

} // namespace Zadeve
