#pragma once

#include "base/time/COleDateTime.h"

namespace Zadeve {

class CCourseDays;
class CCourseForUser;

class CAdvancedScheduleBackend
{
public:
    virtual ~CAdvancedScheduleBackend() = default;

    // Files the hours that the user has of the course, with their rooms on the date.
    virtual void LoadSchedule(const CCourseForUser& course, const COleDateTime& date, CCourseDays& days) = 0;
};

} // namespace Zadeve
