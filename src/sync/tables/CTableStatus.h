#pragma once

#include "model/base/CUserNoQObject.h"
#include "sync/tables/CTableStatusEntry.h"

#include <map>

class CZadeveSqLiteDB;

// Tells what has been downloaded of the school's tables for one user, around one date. It keeps what it has read, so
// make a new one for each synchronisation or question. Any thread.
class CTableStatus
{
public:
    using Table = TableNumber;

    // The store isn't owned.
    CTableStatus(CZadeveSqLiteDB& store, const Zadeve::CUserNoQObject& user, const COleDateTime& referenceDate);

    // An entry is read from the store when it is first asked for.
    CTableStatusEntry& GetEntry(Table table);

    // The days over which every synchronised table is complete; empty as long as one of
    // them was never asked for.
    Zadeve::CValidItemDate GetReadRange();

    const COleDateTime& GetReferenceDate() const { return m_referenceDate; }

private:
    void ReadRows(CTableStatusEntry& entry);
    void AddRow(CTableStatusEntry& entry, int type, int id);
    void AddUserRow(CTableStatusEntry& entry);
    void AddCourseRows(CTableStatusEntry& entry, bool related);
    void AddKwotelClassRows(CTableStatusEntry& entry);

    CZadeveSqLiteDB& m_store;
    const Zadeve::CUserNoQObject m_user;
    const COleDateTime m_referenceDate;
    std::map<Table, CTableStatusEntry> m_entries;
};

// Returns the start of the school year that the date lies in: midnight of the first of September.
COleDateTime SchoolYearStart(const COleDateTime& date);
