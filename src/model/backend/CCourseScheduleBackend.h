#pragma once

#include <memory>

namespace Zadeve {

class CCourseHour;

// Reads single weekly hours of courses.
class CCourseScheduleBackend
{
public:
    virtual ~CCourseScheduleBackend() = default;

    // Reads the course hour without its rooms. Null for an unknown id.
    virtual std::unique_ptr<CCourseHour> LoadCourseHour(int id) = 0;
};

} // namespace Zadeve
