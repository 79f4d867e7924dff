#pragma once

#include "base/core/CWaitCondition.h"
#include "base/core/CWorkerNotification.h"
#include "base/core/IsGuiThread.h"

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
    // Base for whatever a worker must set up on its own thread. CreateInitialiser makes the object before the first
    // cycle, and it is destroyed after the loop has ended.
    class CInitialiser
    {
    public:
        virtual ~CInitialiser() = default;
    };

    CBasicWorker();
    ~CBasicWorker() override;

    // Starts the thread when it doesn't run; its loop sleeps until a request.
    void Start();
    // Asks for a cycle, and starts the thread when it doesn't run. Several requests made before that cycle begins
    // result in a single cycle.
    void Request();

    // Blocks, without handling events, until no cycle is running or requested. A busy worker returns false at once when
    // another thread is waiting already, or when the caller is the worker's own thread.
    bool WaitUntilIdle();

    // Ends the loop after the running cycle and drops a waiting request. False when the thread still runs after ms
    // milliseconds (-1: no limit), and on the worker's own thread, which never waits.
    bool Stop(int ms = -1);
    // Allows cycles again after Stop. Until this is called, a newly started loop ends at once.
    void ClearStop();

    // True from the start of the thread until its loop has ended.
    bool IsRunning() const;
    CWorkerNotificationStatus::Status GetStatus() const;

    // Makes the loop run a cycle by itself after ms milliseconds without a request; -1 switches that off.
    void SetPollTime(int ms);

    static bool IsGuiThread() { return ::IsGuiThread(); }

Q_SIGNALS:
    // Emitted on the worker's thread.
    void SendNotification(CWorkerNotificationHolder info);

protected:
    // The virtual functions below run on the worker's thread and must not throw.

    // Does one cycle of work. Returning 0 keeps the loop alive, and anything else ends it.
    virtual int DoWork() { return 1; }
    virtual bool CanRun() { return true; }
    // Called after the last cycle, when the loop has ended.
    virtual void OnFinished() {}
    virtual std::unique_ptr<CInitialiser> CreateInitialiser() { return nullptr; }
    virtual void Notify(CWorkerNotification* notification);

    // True when another thread is waiting for the cycle to end. A long cycle should check this now and then.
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
    // Signalled whenever one of the members below changes.
    CWaitCondition m_changed;
    CWorkerNotificationStatus m_notification;
    int m_pollTime = -1;
    bool m_isRunning = false;
    bool m_isRequested = false;
    bool m_isInCycle = false;
    // m_isStopping ends the loop that is running now; m_isStopped also keeps later loops from doing a cycle.
    bool m_isStopping = false;
    bool m_isStopped = false;
    unsigned m_run = 0;
    bool m_hasWaiter = false;

    CZnThread m_thread;
};
