#pragma once

#include "model/backend/CWeekCountBackend.h"
#include "store/rows/CTableLite.h"

class CWeekCountLite : public Zadeve::CWeekCountBackend, public CTableLite<Zadeve::CWeekCount, TableNumber::WeekCount>
{
public:
    using CTableLite::CTableLite;

    bool FindWeekCount(const COleDateTime& date, Zadeve::CWeekCount& weekCount) override;
    // Reads the query's current row, steps to the next row and returns the result of that step.
    int ReadRow(Zadeve::CWeekCount& weekCount);
};
