#include "base/core/CBasicWorker.h"

using Status = CWorkerNotificationStatus::Status;

CBasicWorker::CBasicWorker() : m_thread([this] { ThreadProc(); })
{
    qRegisterMetaType<CWorkerNotificationHolder>("CWorkerNotificationHolder");
    m_notification.MarkNoDelete();
}

CBasicWorker::~CBasicWorker()
{
    Stop();
}

void CBasicWorker::Start()
{
    const CMutexLocker locker(m_mutex);
    EnsureThread();
}

void CBasicWorker::Request()
{
    const CMutexLocker locker(m_mutex);
    m_isRequested = true;
    EnsureThread();
    m_changed.WakeAll();
}

void CBasicWorker::EnsureThread()
{
    if (m_isRunning)
        return;
    // Waiting with the mutex held is safe: an earlier run has left its loop and doesn't lock it again.
    m_thread.wait();
    m_isStopping = m_isStopped;
    m_thread.start(QThread::InheritPriority);
    m_isRunning = m_thread.isRunning();
}

bool CBasicWorker::WaitUntilIdle()
{
    CMutexLocker locker(m_mutex);
    if (!IsBusy())
        return true;
    if (m_hasWaiter || IsWorkerThread())
        return false;
    m_hasWaiter = true;
    m_changed.Wait(locker, -1, [this] { return !IsBusy(); });
    m_hasWaiter = false;
    return true;
}

bool CBasicWorker::IsBusy() const
{
    return m_isInCycle || (m_isRequested && m_isRunning && !m_isStopped);
}

bool CBasicWorker::Stop(int ms)
{
    CMutexLocker locker(m_mutex);
    if (m_isRunning) {
        m_isStopped = true;
        m_isStopping = true;
        m_isRequested = false;
        m_changed.WakeAll();
        // The runs are counted because another thread may start the next run before this thread wakes up.
        const auto hasEnded = [this, run = m_run] { return m_run != run; };
        if (IsWorkerThread() || !m_changed.Wait(locker, ms, hasEnded))
            return false;
    }
    if (!m_isRunning)
        m_thread.wait();
    return true;
}

void CBasicWorker::ClearStop()
{
    const CMutexLocker locker(m_mutex);
    m_isStopped = false;
}

bool CBasicWorker::IsRunning() const
{
    const CMutexLocker locker(m_mutex);
    return m_isRunning;
}

Status CBasicWorker::GetStatus() const
{
    const CMutexLocker locker(m_mutex);
    return m_notification.GetStatus();
}

void CBasicWorker::SetPollTime(int ms)
{
    const CMutexLocker locker(m_mutex);
    m_pollTime = ms;
}

bool CBasicWorker::IsAwaited() const
{
    const CMutexLocker locker(m_mutex);
    return m_hasWaiter || m_isStopping;
}

void CBasicWorker::ThreadProc()
{
    bool hasRun = false;
    do
        hasRun = Run();
    while (!LeaveThread(hasRun));
}

bool CBasicWorker::Run()
{
    Q_ASSERT(IsWorkerThread());
    const bool canRun = CanRun();
    const std::unique_ptr<CInitialiser> initialiser = canRun ? CreateInitialiser() : nullptr;
    int result = 0;
    while (canRun && result == 0 && BeginCycle()) {
        Tell(Status::CycleRuns);
        result = DoWork();
        Tell(Status::CycleEnded);
        EndCycle();
    }
    Tell(Status::LoopEnded);
    OnFinished();
    return canRun;
}

// Waits for the next cycle; false when the loop must stop instead.
bool CBasicWorker::BeginCycle()
{
    CMutexLocker locker(m_mutex);
    m_changed.Wait(locker, m_pollTime, [this] { return m_isRequested || m_isStopping; });
    if (m_isStopping)
        return false;
    m_isInCycle = true;
    m_isRequested = false;
    return true;
}

void CBasicWorker::EndCycle()
{
    const CMutexLocker locker(m_mutex);
    m_isInCycle = false;
    m_changed.WakeAll();
}

// Returns false when the thread must run its loop again, because a request arrived while the loop was ending.
bool CBasicWorker::LeaveThread(bool hasRun)
{
    const CMutexLocker locker(m_mutex);
    m_isRunning = hasRun && m_isRequested && !m_isStopped;
    m_isRequested = m_isRunning;
    m_isStopping = false;
    ++m_run;
    m_changed.WakeAll();
    return !m_isRunning;
}

void CBasicWorker::Tell(Status status)
{
    {
        const CMutexLocker locker(m_mutex);
        m_notification.SetStatus(status);
    }
    Notify(&m_notification);
}

void CBasicWorker::Notify(CWorkerNotification* notification)
{
    Q_ASSERT(IsWorkerThread());
    Q_EMIT SendNotification(notification);
}
