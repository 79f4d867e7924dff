#pragma once

#include "sync/tables/CTableStatus.h"

// The days of one table that are missing around a date, and what was read of it before.
// Making it widens the windows of the table's rows to what they hold after a successful
// read; only Store and MarkAttempted write them.
class CReadWindow
{
public:
    enum class State {
        ReadInside, // everything around the date was read
        ReadBefore, // the date lies before what was read
        ReadAfter,  // or after it
        ReadSomeNew, // some owners were never read
        ReadAllNew,
        ReadNone // the user has nothing in this table
    };

    // Neither is owned.
    CReadWindow(CZadeveSqLiteDB& store, CTableStatusEntry& entry, const COleDateTime& referenceDate);

    State GetState() const { return m_state; }
    TableNumber GetTable() const { return m_entry.GetTable(); }
    bool HasRows() const { return !m_entry.GetRows().empty(); }

    // A null bound is open.
    COleDateTime GetFrom() const { return IsOwnWindow() ? m_from : m_entry.GetCommonWindow().GetValidFrom(); }
    COleDateTime GetTo() const { return IsOwnWindow() ? m_to : m_entry.GetCommonWindow().GetValidTo(); }
    // The oldest of the rows'; null when there is nothing to go on from.
    COleDateTime GetLastReadDate() const;
    COleDateTime GetLocalLastReadDate() const;
    int GetVersion() const;
    // Read in this run of the program.
    bool IsUpToDate() const;
    bool NeedsFullRead() const;

    // After a download.
    void SetLastReadDate(const COleDateTime& date);
    void SetVersion(int version);
    [[nodiscard]] bool Store();
    // Tried now, without success.
    [[nodiscard]] bool MarkAttempted();

private:
    void Compute(const COleDateTime& referenceDate);
    bool IsOwnWindow() const { return m_state == State::ReadBefore || m_state == State::ReadAfter; }
    bool IsOutside() const { return IsOwnWindow() || m_state == State::ReadSomeNew || m_state == State::ReadAllNew; }
    std::vector<const CTableStatusRow*> GetRowPointers() const;

    CZadeveSqLiteDB& m_store;
    CTableStatusEntry& m_entry;
    COleDateTime m_from;
    COleDateTime m_to;
    State m_state = State::ReadInside;
};

// The read windows of one run.
class CReadWindowSet
{
public:
    CReadWindowSet(CZadeveSqLiteDB& store, const Zadeve::CUserNoQObject& user, const COleDateTime& referenceDate)
        : m_store(store), m_status(store, user, referenceDate)
    {
    }

    // Computed when it is asked for the first time: a table can depend on those that were
    // read before it.
    CReadWindow& GetWindow(TableNumber table)
    {
        const auto found = m_windows.find(table);
        if (found != m_windows.end())
            return found->second;
        return m_windows.try_emplace(table, m_store, m_status.GetEntry(table), m_status.GetReferenceDate()).first->second;
    }

private:
    CZadeveSqLiteDB& m_store;
    CTableStatus m_status;
    std::map<TableNumber, CReadWindow> m_windows;
};
