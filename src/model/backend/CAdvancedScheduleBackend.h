#pragma once

#include "base/time/COleDateTime.h"

namespace Zadeve {

class CCourseDays;
class CCoursesForUser;

// Reads a user's weekly timetable.
class CAdvancedScheduleBackend
{
public:
    virtual ~CAdvancedScheduleBackend() = default;

    // Adds to the days the hours of these courses that the user follows, each with the rooms that it has on the date.
    virtual void LoadSchedule(const CCoursesForUser& courses, const COleDateTime& date, CCourseDays& days) = 0;
};

} // namespace Zadeve
