#pragma once

#include "sync/CWorkerTask.h"

class CSyncHost;

// The steps of reading in a teacher's external assignments, on worker B: start the work of
// the web service, ask every half a minute whether it is done, then read all tables.
class CDownloadExternalTestsBase : public CWorkerTask
{
public:
    static constexpr int CheckInterval = 30000;

    // The host isn't owned. The teacher's id is that of the grade book. In milliseconds.
    CDownloadExternalTestsBase(CSyncHost& host, int teacher, int checkInterval = CheckInterval)
        : m_host(host), m_teacher(teacher), m_checkInterval(checkInterval)
    {
    }

protected:
    void CheckLater();
    void Finish();

    CSyncHost& m_host;
    const int m_teacher;

private:
    const int m_checkInterval;
};

// The first step. The program has marked its tool-bar action as busy; the last step frees it.
class CDownloadExternalTests : public CDownloadExternalTestsBase
{
public:
    using CDownloadExternalTestsBase::CDownloadExternalTestsBase;
    void Run() override;
};

class CFinishDownloadExternalTests : public CDownloadExternalTestsBase
{
public:
    using CDownloadExternalTestsBase::CDownloadExternalTestsBase;
    void Run() override;
};
