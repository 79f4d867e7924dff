#pragma once

#include "model/base/CValidItemDate.h"
#include "model/base/EntityItems.h"
#include "model/base/TableNumber.h"

// What was read of one table for one owner: the whole school, a user, a course or a
// class. A plain value.
struct CTableStatusRow
{
    // The kind of a row for the whole school, which has no owner id.
    static constexpr int WholeTable = 6;

    int id = Zadeve::NoID;
    int type = 0;
    TableNumber table = TableNumber::None;
    // Empty until something was read; a null bound is open.
    Zadeve::CValidItemDate window = Zadeve::CValidItemDate::MakeEmpty();
    // The web service's time of the last successful read, and ours of the last try.
    COleDateTime lastReadDate;
    COleDateTime localLastReadDate;
    // Written in this run of the program.
    bool isCurrent = false;
    int version = 0;
};
