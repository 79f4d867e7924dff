#include "app/hub/CAppDataWorker.h"

#include "app/hub/CAppData.h"

#include <QDateTime>
#include <QElapsedTimer>

namespace {

// Returns by how many milliseconds the clock is ahead of the time that timers count. That stands still while the
// machine sleeps.
qint64 GetClockLead()
{
    QElapsedTimer awake;
    awake.start();
    return QDateTime::currentMSecsSinceEpoch() - awake.msecsSinceReference();
}

} // namespace

CAppDataWorker::CAppDataWorker(CAppData& hub, CHubState& state, CUserMessages& messages, CWebService& service)
    : m_hub(hub), m_do(hub, state, messages, service), m_upload{QTimer(), &CAppData::GetUploadInterval,
                                                           &CAppDataWorkerDo::UploadTables},
      m_download{QTimer(), &CAppData::GetDownloadInterval, &CAppDataWorkerDo::DownloadTables},
      m_clockLead(GetClockLead())
{
    InitTimer(m_upload);
    InitTimer(m_download);
    connect(&m_upload.timer, &QTimer::timeout, this, &CAppDataWorker::UploadTimerTimedOut);
    connect(&m_download.timer, &QTimer::timeout, this, &CAppDataWorker::DownloadTimerTimedOut);
    m_lookTimer.setParent(this);
    m_lookTimer.callOnTimeout(this, &CAppDataWorker::LookForSleep);
    m_do.moveToThread(&m_threadB);
    m_threadB.start();
}

CAppDataWorker::~CAppDataWorker() = default;

void CAppDataWorker::InitTimer(CTimedWork& timed)
{
    timed.timer.setTimerType(Qt::VeryCoarseTimer);
    // As a child, the timer moves to thread A along with this object.
    timed.timer.setParent(this);
}

void CAppDataWorker::LoadData(bool downloadDelayed)
{
    bool isLoaded = false;
    RunOnB([&](CAppDataWorkerDo& worker) { isLoaded = worker.LoadData(downloadDelayed); });
    if (!isLoaded)
        return;
    for (CTimedWork* timed : {&m_upload, &m_download}) {
        FollowInterval(*timed);
        timed->timer.start();
    }
    constexpr int lookInterval = 10000;
    m_lookTimer.start(lookInterval);
}

void CAppDataWorker::UploadTables()
{
    RunOnB([](CAppDataWorkerDo& worker) { worker.UploadTables(); });
}

void CAppDataWorker::ShowStudent(int studentID)
{
    RunOnB([=](CAppDataWorkerDo& worker) { worker.ShowStudent(studentID); });
    DownloadStudent(studentID);
}

void CAppDataWorker::DownloadStudent(int studentID, int course)
{
    Q_ASSERT(thread() == QThread::currentThread());
    // The delay lets whatever the user asks for next go first.
    constexpr int delay = 1000;
    QTimer::singleShot(delay, this,
        [=] { RunOnB([=](CAppDataWorkerDo& worker) { worker.DownloadStudent(studentID, course); }); });
}

void CAppDataWorker::DownloadFailedTables()
{
    RunOnB([](CAppDataWorkerDo& worker) { worker.DownloadFailedTables(); });
}

void CAppDataWorker::Run(CWorkerTask& task)
{
    RunOnB([&](CAppDataWorkerDo&) { task.Run(); });
}

void CAppDataWorker::DisableAutoSynchronise(bool disable)
{
    Q_ASSERT(thread() == QThread::currentThread());
    if (std::exchange(m_isDisabled, disable) == disable)
        return;
    if (disable) {
        UploadTables();
    } else {
        CatchUp(m_upload);
        CatchUp(m_download);
    }
}

void CAppDataWorker::LookForSleep()
{
    constexpr int shortestSleep = 60000;
    constexpr int looksPerMinute = 6;
    const qint64 lead = GetClockLead();
    if (lead - std::exchange(m_clockLead, lead) > shortestSleep) {
        m_looksForNetwork = 5 * looksPerMinute;
        RunOnB([](CAppDataWorkerDo& worker) { worker.ForgiveFailures(); });
        TimedOut(m_upload);
        TimedOut(m_download);
    } else if (m_looksForNetwork > 0 && !m_isDisabled) {
        // A table is asked for again once a minute at most.
        DownloadFailedTables();
        if (--m_looksForNetwork % looksPerMinute == 0)
            UploadTables();
    }
}

void CAppDataWorker::UploadTimerTimedOut()
{
    TimedOut(m_upload);
}
void CAppDataWorker::DownloadTimerTimedOut()
{
    TimedOut(m_download);
}

void CAppDataWorker::TimedOut(CTimedWork& timed)
{
    timed.isPending = m_isDisabled;
    if (m_isDisabled) {
        timed.timer.stop();
        return;
    }
    FollowInterval(timed);
    RunOnB([&](CAppDataWorkerDo& worker) { (worker.*timed.work)(); });
}

void CAppDataWorker::CatchUp(CTimedWork& timed)
{
    if (!std::exchange(timed.isPending, false))
        return;
    FollowInterval(timed);
    RunOnB([&](CAppDataWorkerDo& worker) { (worker.*timed.work)(); });
    timed.timer.start();
}

void CAppDataWorker::FollowInterval(CTimedWork& timed) const
{
    // A very coarse timer counts whole seconds, and would fire without a pause at less than one.
    constexpr int shortest = 1000;
    const int interval = std::max((m_hub.*timed.getInterval)(), shortest);
    if (timed.timer.interval() != interval)
        timed.timer.setInterval(interval);
}

void CAppDataWorker::CleanUp()
{
    m_threadB.quit();
    m_upload.timer.stop();
    m_download.timer.stop();
    m_lookTimer.stop();
    m_threadB.wait();
}
