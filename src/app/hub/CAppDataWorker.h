#pragma once

#include "app/hub/CAppDataWorkerDo.h"

#include <QThread>
#include <QTimer>

#include <memory>

// Thread A: the timers of the automatic synchronisation, and one piece of work after the
// other for thread B, which it always waits for. Everything here is called on thread A.
class CAppDataWorker : public QObject
{
    Q_OBJECT
public:
    CAppDataWorker(CAppData& hub, CHubState& state, CUserMessages& messages, CWebService& service);
    ~CAppDataWorker() override;

    // For thread B alone.
    CAppDataWorkerDo& GetDo() { return m_do; }

    // Starts the timers when it is done.
    void LoadData(bool downloadDelayed);
    void UploadTables();
    void ShowStudent(int studentID);
    void DownloadStudent(int studentID);
    void Run(CWorkerTask& task);
    // Calls the function on thread B, and waits.
    template<class Work> void RunOnB(const Work& work)
    {
        Q_ASSERT(thread() == QThread::currentThread());
        QMetaObject::invokeMethod(&m_do, [&] { work(m_do); }, Qt::BlockingQueuedConnection);
    }

    // While it is disabled, a tick stops its timer, and its work is done when that ends.
    void DisableAutoSynchronise(bool disable);

public Q_SLOTS:
    void UploadTimerTimedOut();
    void DownloadTimerTimedOut();
    // Ends thread B.
    void CleanUp();

private:
    // One kind of automatic synchronisation.
    struct CTimedWork
    {
        QTimer timer;
        // In milliseconds, as it is now: another one in school hours.
        int (CAppData::*getInterval)() const;
        void (CAppDataWorkerDo::*work)();
        // It fell due while disabled.
        bool isPending = false;
    };

    void InitTimer(CTimedWork& timed);
    void FollowInterval(CTimedWork& timed) const;
    void TimedOut(CTimedWork& timed);
    void CatchUp(CTimedWork& timed);

    CAppData& m_hub;
    QThread m_threadB;
    CAppDataWorkerDo m_do;
    CTimedWork m_upload;
    CTimedWork m_download;
    bool m_isDisabled = false;
};
