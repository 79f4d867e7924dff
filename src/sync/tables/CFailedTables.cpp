#include "sync/tables/CFailedTables.h"

#include "sync/tables/CTableStatus.h"
#include "sync/tables/TableSource.h"

#include <QMutexLocker>

#include <algorithm>

using Zadeve::CUserNoQObject;

// A request for a date brings what the store lacks from the start of that date's school year on.
void CFailedTables::Note(const CUserNoQObject& user, const COleDateTime& date, TableNumber table, Outcome outcome)
{
    constexpr int rest = 60000;
    const TableSource* const source = FindTableSource(table);
    const CUserNoQObject owner = source && source->owners == TableSource::School ? CUserNoQObject() : user;
    const COleDateTime yearStart = SchoolYearStart(date);
    const bool hasFailed = outcome != Outcome::Settled;
    const bool isUnread = outcome == Outcome::FailedUnread;
    const QMutexLocker lock(&m_mutex);
    bool isKnown = false;
    for (CEntry& entry : m_entries) {
        if (entry.table != table || entry.user != owner || !entry.years.Contains(date))
            continue;
        isKnown = true;
        if (hasFailed)
            entry.rest.setRemainingTime(rest);
        else
            entry.years.SetValidTo(Zadeve::AddDays(yearStart, -1));
    }
    if (hasFailed && !isKnown)
        m_entries.push_back({table, owner, {yearStart, {}}, isUnread, {}});
    const auto isOver = [](const CEntry& entry) { return entry.years.IsEmpty(); };
    m_entries.erase(std::remove_if(m_entries.begin(), m_entries.end(), isOver), m_entries.end());
}

template<class Test> bool CFailedTables::HasEntry(const CUserNoQObject& user, const COleDateTime& date, Test test) const
{
    const QMutexLocker lock(&m_mutex);
    return std::any_of(m_entries.begin(), m_entries.end(), [&](const CEntry& entry) {
        return (entry.user.IsNull() || entry.user == user) && entry.years.Contains(date) && test(entry);
    });
}

bool CFailedTables::IsDue(const CUserNoQObject& user, const COleDateTime& date, TableNumber table) const
{
    return HasEntry(user, date, [=](const CEntry& entry) {
        return (table == TableNumber::None || entry.table == table) && entry.rest.hasExpired();
    });
}

bool CFailedTables::HasFailed(const CUserNoQObject& user, const COleDateTime& date, TableNumber table) const
{
    return HasEntry(user, date, [=](const CEntry& entry) { return entry.table == table; });
}

bool CFailedTables::LacksAgenda(const CUserNoQObject& user, const COleDateTime& date) const
{
    return HasEntry(user, date, [yearStart = SchoolYearStart(date)](const CEntry& entry) {
        return entry.isUnread && !entry.user.IsNull() && entry.years.GetValidFrom() == yearStart;
    });
}
