#pragma once

#include "app/hub/CAppDataWorker.h"

#include <QEventLoop>

#include <functional>
#include <memory>

// The hub's two threads, as the GUI thread uses them.
class CHubThreads : public QObject
{
    Q_OBJECT
public:
    CHubThreads(CAppData& hub, CHubState& state, CUserMessages& messages, CWebService& service);
    // Ends the threads and waits for them.
    ~CHubThreads() override;

    // Calls an operation of the worker on thread A, and returns at once. What is left when
    // the threads end is dropped.
    template<class Call> void Post(Call call)
    {
        QMetaObject::invokeMethod(&m_worker, [this, call = std::move(call)]() mutable { call(m_worker); });
    }

    // Runs the work on thread B, behind what is queued there, and waits. Events are handled meanwhile, because B may
    // need the GUI thread; user input is left out by default. False when the threads ended before the work ran.
    bool RunAndWait(const std::function<void(CAppDataWorkerDo&)>& work,
        QEventLoop::ProcessEventsFlags events = QEventLoop::ExcludeUserInputEvents);

    // The result may be used on thread B only.
    CAppDataWorkerDo& GetWorkerDo() { return m_worker.GetDo(); }

    // Ends both threads, after waiting for the work that B is busy with.
    void End();

private:
    // Handles events until one of them ends the wait with EndWait.
    static void WaitFor(const bool& isOver, QEventLoop::ProcessEventsFlags events);
    static void EndWait(bool& isOver);

    QThread m_threadA;
    CAppDataWorker m_worker;
    bool m_hasEnded = false;
};
