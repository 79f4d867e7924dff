#include "store/tables/CCourseItemLite.h"

#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"

void CCourseItemLite::LoadCourseClasses(Zadeve::CCourse&, const COleDateTime&)
{
    // BODY
}
