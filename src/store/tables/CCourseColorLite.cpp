#include "store/tables/CCourseColorLite.h"

#include "model/course/CCourseColor.h"

bool CCourseColorLite::LoadCourseColor(const Zadeve::CCourse&, Zadeve::CCourseColor&, const Zadeve::CUserNoQObject&)
{
    // BODY
    return false;
}

bool CCourseColorLite::WriteRow(Zadeve::CCourseColor& color)
{
    return WriteMarkedRow(TableNumber::CourseColor, color.GetRow(), color);
}
