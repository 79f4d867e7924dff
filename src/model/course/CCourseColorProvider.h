#pragma once

namespace Zadeve {

class CCourse;
class CCourseColor;

// Keeps the colours that one user gave to courses.
class CCourseColorProvider
{
public:
    virtual ~CCourseColorProvider() = default;

    // Never null: a course without a colour gets an object whose colour is invalid. The provider owns the object.
    virtual CCourseColor* GetCourseColor(const CCourse& course) = 0;
};

} // namespace Zadeve
