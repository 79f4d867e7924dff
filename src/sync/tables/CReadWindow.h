#pragma once

#include "sync/tables/CTableStatus.h"

// The period that has to be downloaded of one table so that a date is covered, and what is known of earlier reads. The
// constructor widens the windows of the table's status rows, in memory, to what they will be after a successful read.
// Only Store and MarkAttempted write to the database.
class CReadWindow
{
public:
    enum class State {
        ReadInside,  // everything around the date was read
        ReadBefore,  // the date lies before what was read
        ReadAfter,   // or after it
        ReadSomeNew, // some owners were never read
        ReadAllNew,
        ReadNone // the user has nothing in this table
    };

    // The store and the entry aren't owned.
    CReadWindow(CZadeveSqLiteDB& store, CTableStatusEntry& entry, const COleDateTime& referenceDate);

    State GetState() const { return m_state; }
    TableNumber GetTable() const { return m_entry.GetTable(); }
    bool HasRows() const { return !m_entry.GetRows().empty(); }

    // A null bound is open.
    COleDateTime GetFrom() const { return IsOwnWindow() ? m_from : m_entry.GetCommonWindow().GetValidFrom(); }
    COleDateTime GetTo() const { return IsOwnWindow() ? m_to : m_entry.GetCommonWindow().GetValidTo(); }
    // The oldest read date among the table's status rows, by the service's clock and by this computer's. Null when this
    // window has to be read in full.
    COleDateTime GetLastReadDate() const;
    COleDateTime GetLocalLastReadDate() const;
    int GetVersion() const;
    // True when the whole window was read, or tried, in this run of the program.
    bool IsUpToDate() const;
    bool NeedsFullRead() const;

    // After a successful download, the two setters take what the reply said and Store writes the status rows.
    void SetLastReadDate(const COleDateTime& date);
    void SetVersion(int version);
    [[nodiscard]] bool Store();
    // Notes that a download was tried now and failed. The window of a row that was read before stays as it is stored.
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

// The read windows of all tables for one synchronisation.
class CReadWindowSet
{
public:
    CReadWindowSet(CZadeveSqLiteDB& store, const Zadeve::CUserNoQObject& user, const COleDateTime& referenceDate)
        : m_store(store), m_status(store, user, referenceDate)
    {
    }

    // A window is computed when it is first asked for, because it can depend on tables that were downloaded before it.
    CReadWindow& GetWindow(TableNumber table)
    {
        const auto found = m_windows.find(table);
        if (found != m_windows.end())
            return found->second;
        return m_windows.try_emplace(table, m_store, m_status.GetEntry(table), m_status.GetReferenceDate())
            .first->second;
    }

private:
    CZadeveSqLiteDB& m_store;
    CTableStatus m_status;
    std::map<TableNumber, CReadWindow> m_windows;
};
