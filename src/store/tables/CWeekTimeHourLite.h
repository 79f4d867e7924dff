#pragma once

#include "store/rows/CTableLite.h"

namespace Zadeve {
class CZadeveData;
}

class CWeekTimeHourLite : public CTableLite<Zadeve::CWeekTimeHour, TableNumber::WeekTimeHour>
{
public:
    using CTableLite::CTableLite;

    // Adds all lesson hours to the in-memory store, which must already have the days of the week grids.
    void LoadAll(Zadeve::CZadeveData& data);
};
