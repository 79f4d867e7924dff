#include "sync/tables/CFailedTables.h"

#include "sync/tables/TableSource.h"

#include <QMutexLocker>

#include <algorithm>

using Zadeve::CUserNoQObject;

void CFailedTables::Note(const CUserNoQObject& user, TableNumber table, bool hasFailed)
{
    constexpr int rest = 60000;
    const TableSource* const source = FindTableSource(table);
    const CUserNoQObject owner = source && source->owners == TableSource::School ? CUserNoQObject() : user;
    const QMutexLocker lock(&m_mutex);
    const auto known = std::find_if(m_entries.begin(), m_entries.end(),
        [&](const CEntry& entry) { return entry.table == table && entry.user == owner; });
    if (known == m_entries.end()) {
        if (hasFailed)
            m_entries.push_back({table, owner, {}});
    } else if (hasFailed) {
        known->rest.setRemainingTime(rest);
    } else {
        m_entries.erase(known);
    }
}

bool CFailedTables::IsDue(const CUserNoQObject& user, TableNumber table) const
{
    const QMutexLocker lock(&m_mutex);
    return std::any_of(m_entries.begin(), m_entries.end(), [&](const CEntry& entry) {
        return (table == TableNumber::None || entry.table == table) && (entry.user.IsNull() || entry.user == user)
               && entry.rest.hasExpired();
    });
}
