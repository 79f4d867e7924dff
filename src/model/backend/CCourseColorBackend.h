#pragma once

#include "model/base/CObjectCache.h"

namespace Zadeve {

class CCourse;
class CCourseColor;
struct CUserNoQObject;

class CCourseColorBackend
{
public:
    virtual ~CCourseColorBackend() = default;

    // Reads the colour that the user gave to the course, or else to another version of
    // it. False, and the colour untouched, when there is none.
    virtual bool LoadCourseColor(const CCourse& course, CCourseColor& color, const CUserNoQObject& user) = 0;
    // Clears the modified mark when the row is written.
    [[nodiscard]] virtual bool WriteRow(CCourseColor& color) = 0;

    // Writes the modified ones. False when one wasn't written; it stays marked.
    [[nodiscard]] virtual bool SaveModified(const CObjectCache<CCourseColor>& colors) = 0;
};

} // namespace Zadeve
