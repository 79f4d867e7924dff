#include "app/hub/CHubThreads.h"

#include <QCoreApplication>

CHubThreads::CHubThreads(CAppData& hub, CHubState& state, CUserMessages& messages, CWebService& service)
    : m_worker(hub, state, messages, service)
{
    m_worker.moveToThread(&m_threadA);
    // First the worker cleans up, on its own thread, then the GUI thread hears of it.
    connect(&m_threadA, &QThread::finished, &m_worker, &CAppDataWorker::CleanUp, Qt::DirectConnection);
    connect(&m_threadA, &QThread::finished, this, [this] { m_hasEnded = true; });
    m_threadA.start();
}

CHubThreads::~CHubThreads() { End(); }

bool CHubThreads::RunAndWait(const std::function<void(CAppDataWorkerDo&)>& work)
{
    // Shared with the call, which may outlive this one when the threads end.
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
        QMetaObject::invokeMethod(this, [outcome] { outcome->isOver = outcome->hasRun = true; });
    });
    const auto connection = connect(&m_threadA, &QThread::finished, this, [outcome] { outcome->isOver = true; });
    WaitFor(outcome->isOver);
    disconnect(connection);
    return outcome->hasRun;
}

void CHubThreads::End()
{
    m_threadA.quit();
    WaitFor(m_hasEnded);
    m_threadA.wait();
}

void CHubThreads::WaitFor(const bool& isOver)
{
    // No QEventLoop: it wouldn't run any more once the application quits.
    while (!isOver)
        QCoreApplication::processEvents(QEventLoop::ExcludeUserInputEvents | QEventLoop::WaitForMoreEvents);
}
