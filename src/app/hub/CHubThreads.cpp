#include "app/hub/CHubThreads.h"

#include "base/core/IsGuiThread.h"

#include <QAbstractEventDispatcher>
#include <QCoreApplication>
#include <QTimer>

CHubThreads::CHubThreads(CAppData& hub, CHubState& state, CUserMessages& messages, CWebService& service)
    : m_worker(hub, state, messages, service)
{
    m_worker.moveToThread(&m_threadA);
    // First the worker cleans up, on its own thread, then the GUI thread hears of it.
    connect(&m_threadA, &QThread::finished, &m_worker, &CAppDataWorker::CleanUp, Qt::DirectConnection);
    connect(&m_threadA, &QThread::finished, this, [this] { EndWait(m_hasEnded); });
    m_threadA.start();
}

CHubThreads::~CHubThreads()
{
    End();
}

bool CHubThreads::RunAndWait(const std::function<void(CAppDataWorkerDo&)>& work, QEventLoop::ProcessEventsFlags events)
{
    Q_ASSERT(IsGuiThread());
    // The outcome is shared with the queued call, which may outlive this function when the threads end.
    struct COutcome
    {
        bool isOver = false;
        bool hasRun = false;
    };
    if (m_hasEnded)
        return false;
    const auto outcome = std::make_shared<COutcome>();
    Post([=](CAppDataWorker& worker) {
        worker.RunOnB(work);
        QMetaObject::invokeMethod(this, [outcome] {
            outcome->hasRun = true;
            EndWait(outcome->isOver);
        });
    });
    const auto connection = connect(&m_threadA, &QThread::finished, this, [outcome] { EndWait(outcome->isOver); });
    WaitFor(outcome->isOver, events);
    disconnect(connection);
    return outcome->hasRun;
}

void CHubThreads::End()
{
    Q_ASSERT(IsGuiThread());
    m_threadA.quit();
    WaitFor(m_hasEnded, QEventLoop::ExcludeUserInputEvents);
    m_threadA.wait();
}

void CHubThreads::WaitFor(const bool& isOver, QEventLoop::ProcessEventsFlags events)
{
    // A nested event loop can swallow the wake-up that EndWait sends, so a timer wakes this loop as well.
    constexpr int longestSleep = 200;
    QTimer wakeUp;
    wakeUp.start(longestSleep);
    // A QEventLoop won't do, because it no longer runs once the application quits.
    while (!isOver)
        QCoreApplication::processEvents(events | QEventLoop::WaitForMoreEvents);
}

void CHubThreads::EndWait(bool& isOver)
{
    isOver = true;
    // Without GLib, Qt goes to sleep after it has delivered the posted events.
    QAbstractEventDispatcher::instance()->wakeUp();
}
