#pragma once

#include "sync/CSyncHost.h"
#include "sync/CWorkerTask.h"

class CDownloadExternalGrades;

// The steps of reading in a teacher's external assignments, on worker B. The first one starts the
// work of the web service. When its reply doesn't come, the service is asked every half a minute
// whether it is done. Then all tables are read.
class CDownloadExternalTestsBase : public CWorkerTask
{
public:
    static constexpr int CheckInterval = 30000;

    // The host isn't owned. The teacher is whoever is signed in now, by his id in the grade book.
    // The interval is in milliseconds.
    CDownloadExternalTestsBase(CSyncHost& host, int teacher, int checkInterval = CheckInterval)
        : m_host(host), m_teacher(teacher), m_login(host.GetIdentity().login), m_checkInterval(checkInterval)
    {
    }

    // Sends nothing and frees the action when the teacher has signed out meanwhile.
    void Run() final;

protected:
    virtual void Ask(CDownloadExternalGrades& request, const CLoginData& login) = 0;
    template<class Step> void RunLater() const;
    // Reads all tables. The teacher is told when the service didn't read the assignments in, or didn't send them.
    void Finish(bool isReadIn);

    CSyncHost& m_host;
    const int m_teacher;

private:
    const CLoginData m_login;
    const int m_checkInterval;
};

// The first step. The program has marked its tool-bar action as busy; the last step frees it.
class CDownloadExternalTests : public CDownloadExternalTestsBase
{
public:
    using CDownloadExternalTestsBase::CDownloadExternalTestsBase;
    explicit CDownloadExternalTests(const CDownloadExternalTestsBase& former) : CDownloadExternalTestsBase(former) {}

protected:
    void Ask(CDownloadExternalGrades& request, const CLoginData& login) override;
};

class CFinishDownloadExternalTests : public CDownloadExternalTestsBase
{
public:
    explicit CFinishDownloadExternalTests(const CDownloadExternalTestsBase& former) : CDownloadExternalTestsBase(former)
    {
    }

protected:
    void Ask(CDownloadExternalGrades& request, const CLoginData& login) override;
};
