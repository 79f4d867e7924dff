#include "store/tables/CAdvancedScheduleLite.h"

void CAdvancedScheduleLite::LoadSchedule(const Zadeve::CCourseForUser&, const COleDateTime&, Zadeve::CCourseDays&)
{
    // BODY
}
