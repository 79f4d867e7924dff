#include "store/tables/CCourseScheduleLite.h"

#include "model/course/CCourseHour.h"

std::unique_ptr<Zadeve::CCourseHour> CCourseScheduleLite::LoadCourseHour(int)
{
    // BODY
    return nullptr;
}
