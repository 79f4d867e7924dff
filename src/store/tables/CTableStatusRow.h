#pragma once

#include "model/base/CValidItemDate.h"
#include "model/base/EntityItems.h"
#include "model/base/TableNumber.h"

// Tells how far one table was downloaded for one owner: the whole school, a user, a course or a class. It is a plain
// value.
struct CTableStatusRow
{
    // The type of a row that is for the whole school and so has no owner id.
    static constexpr int WholeTable = 6;

    int id = Zadeve::NoID;
    int type = 0;
    TableNumber table = TableNumber::None;
    // The dates that were downloaded. The range is empty until something was read; a null bound is open.
    Zadeve::CValidItemDate window = Zadeve::CValidItemDate::MakeEmpty();
    // The web service's time of the last successful read, and the local time of the last attempt.
    COleDateTime lastReadDate;
    COleDateTime localLastReadDate;
    // True when the row was written in this run of the program.
    bool isCurrent = false;
    int version = 0;
};
