#pragma once

#include "store/rows/CTableLite.h"

namespace Zadeve {
class CZadeveData;
}

class CWeekTimeHourLite : public CTableLite<Zadeve::CWeekTimeHour, TableNumber::WeekTimeHour>
{
public:
    using CTableLite::CTableLite;

    // After the week-time days.
    void LoadAll(Zadeve::CZadeveData& data);
};
