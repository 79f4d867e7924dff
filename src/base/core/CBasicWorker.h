#pragma once

#include "base/core/CWaitCondition.h"
#include "base/core/CWorkerNotification.h"

#include <QObject>
#include <QThread>

#include <functional>
#include <memory>

// A thread that runs one procedure each time it is started.
class CZnThread : public QThread
{
public:
    explicit CZnThread(std::function<void()> procedure) : m_procedure(std::move(procedure)) {}

protected:
    void run() override { m_procedure(); }

private:
    const std::function<void()> m_procedure;
};

// Runs cycles of work on a thread of its own, one for each request, and sleeps in
// between. The public functions may be called from any thread.
//
// A client that changes what the cycles read calls WaitUntilIdle, changes it, and
// calls Request. The destructor of every subclass begins with Stop: the thread must
// not run into an object that is half gone.
class CBasicWorker : public QObject, public CCheckClassDerivatesDebug
{
    Q_OBJECT

public:
    // Lives on the worker's thread as long as its loop runs.
    class CInitialiser
    {
    public:
        virtual ~CInitialiser() = default;
    };

    CBasicWorker();
    ~CBasicWorker() override;

    // Starts the thread when it doesn't run; its loop sleeps until a request.
    void Start();
    // Asks for a cycle, and starts the thread when it doesn't run. Requests made
    // before that cycle begins are one.
    void Request();

    // Waits until no cycle runs or is about to. False at once when another thread waits
    // already, and on the worker's own thread. Handles no events meanwhile.
    bool WaitUntilIdle();

    // Ends the loop after the running cycle and drops a waiting request. False when the thread still runs after ms
    // milliseconds (-1: no limit), and on the worker's own thread, which never waits.
    bool Stop(int ms = -1);
    // Without it, a loop started after a Stop ends at once.
    void ClearStop();

    // From the start on until the thread's loop has ended.
    bool IsRunning() const;
    CWorkerNotificationStatus::Status GetStatus() const;

    // The loop runs a cycle after ms milliseconds without a request; -1: never.
    void SetPollTime(int ms);

    // True when an application object exists and the caller runs on its thread.
    static bool IsGuiThread();

Q_SIGNALS:
    // Comes from the worker's thread.
    void SendNotification(CWorkerNotificationHolder info);

protected:
    // All of these run on the worker's thread and let no exception out.

    // One cycle. 0 keeps the loop alive, anything else ends it.
    virtual int DoWork() { return 1; }
    virtual bool CanRun() { return true; }
    // The loop has ended.
    virtual void OnFinished() {}
    virtual std::unique_ptr<CInitialiser> CreateInitialiser() { return nullptr; }
    virtual void Notify(CWorkerNotification* notification);

    // A long cycle asks this now and then: when true, a thread waits for its end.
    bool IsAwaited() const;
    bool IsWorkerThread() const { return QThread::currentThread() == &m_thread; }

private:
    void EnsureThread();
    void ThreadProc();
    bool Run();
    bool BeginCycle();
    void EndCycle();
    bool LeaveThread(bool hasRun);
    void Tell(CWorkerNotificationStatus::Status status);
    bool IsBusy() const;

    mutable CMutex m_mutex;
    // Of any member below.
    CWaitCondition m_changed;
    CWorkerNotificationStatus m_notification;
    int m_pollTime = -1;
    bool m_isRunning = false;
    bool m_isRequested = false;
    bool m_isInCycle = false;
    // The present run ends; no further run does a cycle.
    bool m_isStopping = false;
    bool m_isStopped = false;
    unsigned m_run = 0;
    bool m_hasWaiter = false;

    CZnThread m_thread;
};
