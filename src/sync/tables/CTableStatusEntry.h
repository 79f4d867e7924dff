#pragma once

#include "store/tables/CTableStatusRow.h"

#include <algorithm>
#include <vector>

// The status rows of one table for one user. There is a row for each owner (the school, the user, a course, a class)
// whose data the user sees.
class CTableStatusEntry
{
public:
    explicit CTableStatusEntry(TableNumber table) : m_table(table) {}

    TableNumber GetTable() const { return m_table; }
    const std::vector<CTableStatusRow>& GetRows() const { return m_rows; }
    // The period that was read for all owners; empty without rows.
    const Zadeve::CValidItemDate& GetCommonWindow() const { return m_commonWindow; }

    void AddRow(const CTableStatusRow& row)
    {
        if (m_rows.empty())
            m_commonWindow = row.window;
        else
            m_commonWindow.RestrictTo(row.window);
        m_rows.push_back(row);
    }

    // Changes the window of every row and the common one.
    template<class Change> void ChangeWindows(const Change& change)
    {
        change(m_commonWindow);
        for (CTableStatusRow& row : m_rows)
            change(row.window);
    }
    template<class Change> void ChangeRows(const Change& change)
    {
        std::for_each(m_rows.begin(), m_rows.end(), change);
    }

    template<class Test> bool HasRowWith(const Test& test) const
    {
        return std::any_of(m_rows.begin(), m_rows.end(), test);
    }
    // Returns the oldest value of the given date among the rows, leaving out null dates.
    COleDateTime GetOldest(COleDateTime CTableStatusRow::*date) const;

private:
    const TableNumber m_table;
    std::vector<CTableStatusRow> m_rows;
    Zadeve::CValidItemDate m_commonWindow = Zadeve::CValidItemDate::MakeEmpty();
};
