#pragma once

#include <memory>

namespace Zadeve {

class CCourseHour;

class CCourseScheduleBackend
{
public:
    virtual ~CCourseScheduleBackend() = default;

    // Without its rooms. Null for an unknown id.
    virtual std::unique_ptr<CCourseHour> LoadCourseHour(int id) = 0;
};

} // namespace Zadeve
