#pragma once

#include "model/backend/CCurrentWeekBackend.h"
#include "store/rows/CTableLite.h"

class CCurrentWeekLite : public Zadeve::CCurrentWeekBackend,
                         public CTableLite<Zadeve::CCurrentWeek, TableNumber::CurrentWeek>
{
public:
    using CTableLite::CTableLite;

    bool FindCurrentWeek(const COleDateTime& date, Zadeve::CCurrentWeek& week) override;
    // Reads the query's current row, steps to the next row and returns the result of that step.
    int ReadRow(Zadeve::CCurrentWeek& week);
};
