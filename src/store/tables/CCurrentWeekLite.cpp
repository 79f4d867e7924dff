#include "store/tables/CCurrentWeekLite.h"

bool CCurrentWeekLite::FindCurrentWeek(const COleDateTime&, Zadeve::CCurrentWeek&)
{
    // BODY
    return false;
}
