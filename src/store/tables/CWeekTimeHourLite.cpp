#include "store/tables/CWeekTimeHourLite.h"

#include "model/memory/CZadeveData.h"

void CWeekTimeHourLite::LoadAll(Zadeve::CZadeveData& data)
{
    for (const Zadeve::CWeekTimeHour& hour : LoadRows())
        data.AddWeekTimeHour(std::make_unique<Zadeve::CWeekTimeHour>(hour));
}
