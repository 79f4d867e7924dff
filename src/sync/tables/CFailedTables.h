#pragma once

#include "model/base/CUserNoQObject.h"
#include "model/base/CValidItemDate.h"
#include "model/base/TableNumber.h"

#include <QDeadlineTimer>
#include <QMutex>

#include <vector>

// Remembers which tables couldn't be downloaded, for whose agenda and for which school years. When that part of the
// agenda is looked at, they are asked for again, each at most once a minute. The tables' status in the local store
// can't tell this, because a failure counts there as a read, so that people don't wait for the same table again and
// again. Any thread.
class CFailedTables
{
public:
    enum class Outcome {
        // It was read, or the service refuses it for good.
        Settled,
        // The store has what an earlier read brought.
        Failed,
        // The store has nothing for that date, or not for everybody whose rows the user sees.
        FailedUnread
    };

    // Notes how the last request for the table ended, which was made for that date.
    void Note(const Zadeve::CUserNoQObject& user, const COleDateTime& date, TableNumber table, Outcome outcome);
    // True when the table has to be asked for again now to show that date. Without a table, when any has to.
    bool IsDue(const Zadeve::CUserNoQObject& user, const COleDateTime& date,
        TableNumber table = TableNumber::None) const;
    bool HasFailed(const Zadeve::CUserNoQObject& user, const COleDateTime& date, TableNumber table) const;
    // True when a part of that user's agenda was never read, and couldn't be. It then looks emptier than it is.
    bool LacksAgenda(const Zadeve::CUserNoQObject& user, const COleDateTime& date) const;

private:
    struct CEntry
    {
        TableNumber table;
        // Nobody when the table is the same for the whole school.
        Zadeve::CUserNoQObject user;
        // The school years that can lack rows.
        Zadeve::CValidItemDate years;
        // True when the first of these years was never read.
        bool isUnread;
        QDeadlineTimer rest;
    };

    template<class Test> bool HasEntry(const Zadeve::CUserNoQObject& user, const COleDateTime& date, Test test) const;

    mutable QMutex m_mutex;
    std::vector<CEntry> m_entries;
};
