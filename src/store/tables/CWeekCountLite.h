#pragma once

#include "model/backend/CWeekCountBackend.h"
#include "store/rows/CTableLite.h"

class CWeekCountLite : public Zadeve::CWeekCountBackend, public CTableLite<Zadeve::CWeekCount, TableNumber::WeekCount>
{
public:
    using CTableLite::CTableLite;

    bool FindWeekCount(const COleDateTime& date, Zadeve::CWeekCount& weekCount) override;
    // Reads the row on which the query stands, and returns the result of the step to the next.
    int ReadRow(Zadeve::CWeekCount& weekCount);
};
