#pragma once

#include "model/backend/CCurrentWeekBackend.h"
#include "store/rows/CTableLite.h"

class CCurrentWeekLite : public Zadeve::CCurrentWeekBackend, public CTableLite<Zadeve::CCurrentWeek, TableNumber::CurrentWeek>
{
public:
    using CTableLite::CTableLite;

    bool FindCurrentWeek(const COleDateTime& date, Zadeve::CCurrentWeek& week) override;
    // Reads the row on which the query stands, and returns the result of the step to the next.
    int ReadRow(Zadeve::CCurrentWeek& week);
};
