#pragma once

#include "model/backend/CWeekCountBackend.h"
#include "store/rows/CTableLite.h"

class CWeekCountLite : public Zadeve::CWeekCountBackend, public CTableLite<Zadeve::CWeekCount, TableNumber::WeekCount>
{
public:
    using CTableLite::CTableLite;

    bool FindWeekCount(const COleDateTime& date, Zadeve::CWeekCount& weekCount) override;
};
