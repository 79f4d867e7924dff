#include "store/tables/CWeekCountLite.h"

bool CWeekCountLite::FindWeekCount(const COleDateTime&, Zadeve::CWeekCount&)
{
    // BODY
    return false;
}
