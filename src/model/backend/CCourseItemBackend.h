#pragma once

#include "base/time/COleDateTime.h"

namespace Zadeve {

class CCourse;

// Reads which classes take part in a course.
class CCourseItemBackend
{
public:
    virtual ~CCourseItemBackend() = default;

    // Gives the course the classes that take part on the date, and narrows its validity
    // to the period around the date in which they stay the same.
    virtual void LoadCourseClasses(CCourse& course, const COleDateTime& date) = 0;
};

} // namespace Zadeve
