#pragma once

#include "model/base/CObjectCache.h"

namespace Zadeve {

class CCourse;
class CCourseColor;
struct CUserNoQObject;

// Reads and writes the colours that users gave to courses.
class CCourseColorBackend
{
public:
    virtual ~CCourseColorBackend() = default;

    // Reads the colour that the user gave to the course, or else to another version of that course. Returns false and
    // leaves the colour untouched when there is none.
    virtual bool LoadCourseColor(const CCourse& course, CCourseColor& color, const CUserNoQObject& user) = 0;
    // Clears the object's modified mark when the row was written. False when the write failed.
    [[nodiscard]] virtual bool WriteRow(CCourseColor& color) = 0;

    // Writes the modified colours in one transaction. False when a colour wasn't written; that colour stays marked.
    [[nodiscard]] virtual bool SaveModified(const CObjectCache<CCourseColor>& colors) = 0;
};

} // namespace Zadeve
