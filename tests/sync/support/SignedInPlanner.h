#pragma once

#include "store/support/TestDatabase.h"
#include "support/SampleSchool.h"
#include "sync/request/CWebLogin.h"
#include "sync/support/FakeSyncHost.h"
#include "sync/tables/CWebSynchronizer.h"

// A planner without screens at the sample school, with an agenda database of its own.
class SignedInPlanner
{
public:
    explicit SignedInPlanner(const QString& user = "leerkracht", const QString& password = "krijtbord")
    {
        host.SetLogin(user, password);
        if (CWebLogin().Login(host.identity.login) != SyncResult::Success)
            QTest::qFail("The sample school refuses the login", __FILE__, __LINE__);
        host.ShowOwn();
    }

    SyncTables Synchronize(SyncMode mode = SyncMode::NotRead, const COleDateTime& date = COleDateTime::Now())
    {
        CWebSynchronizer run(host, store, host.identity, 1);
        run.SetPatience(patience, patienceWithoutConnection);
        return run.Synchronize(date, mode);
    }

    FakeSyncHost host;
    TestDatabase store;
    // The patience is long, so that a busy machine isn't taken for a silent service. A test of a time-out shortens it.
    CRequestPatience patience;
    CRequestPatience patienceWithoutConnection = patience;
};

// Gives the requests that the school has logged since the last call, one line each.
class SchoolLog
{
public:
    explicit SchoolLog(const SampleSchool& school) : m_school(school) { Take(); }

    QList<QByteArray> Take()
    {
        const QList<QByteArray> all = m_school.ReadStateFile("requests.log").trimmed().split('\n');
        const QList<QByteArray> news = all.mid(m_seen);
        m_seen = all.size();
        return news;
    }

private:
    const SampleSchool& m_school;
    int m_seen = 0;
};
