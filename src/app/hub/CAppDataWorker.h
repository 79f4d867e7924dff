#pragma once

#include "app/hub/CAppDataWorkerDo.h"

#include <QThread>
#include <QTimer>

#include <memory>

// The object of thread A. It holds the timers of the automatic synchronisation, owns thread B, and hands B one piece of
// work at a time, waiting for each. Its operations are called on thread A.
class CAppDataWorker : public QObject
{
    Q_OBJECT
public:
    CAppDataWorker(CAppData& hub, CHubState& state, CUserMessages& messages, CWebService& service);
    ~CAppDataWorker() override;

    // The result may be used on thread B only.
    CAppDataWorkerDo& GetDo() { return m_do; }

    // Starts the timers once the data are loaded.
    void LoadData(bool downloadDelayed);
    void UploadTables();
    void ShowStudent(int studentID);
    void DownloadStudent(int studentID, int course = Zadeve::NoID);
    void DownloadFailedTables();
    void Run(CWorkerTask& task);
    // Calls the function on thread B, and waits.
    template<class Work> void RunOnB(const Work& work)
    {
        Q_ASSERT(thread() == QThread::currentThread());
        QMetaObject::invokeMethod(
            &m_do, [&] { work(m_do); }, Qt::BlockingQueuedConnection);
    }

    // While the synchronisation is disabled, a timer that fires is stopped; its work is made up for on enabling.
    void DisableAutoSynchronise(bool disable);

public Q_SLOTS:
    // Notices a sleep of the machine, in which the timers stood still, and makes up for it.
    void LookForSleep();
    void UploadTimerTimedOut();
    void DownloadTimerTimedOut();
    // Ends thread B.
    void CleanUp();

private:
    // One kind of automatic synchronisation.
    struct CTimedWork
    {
        QTimer timer;
        // Gives the interval in milliseconds, which differs inside and outside school hours.
        int (CAppData::*getInterval)() const;
        void (CAppDataWorkerDo::*work)();
        // True when the work fell due while the synchronisation was disabled.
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

    QTimer m_lookTimer;
    // What GetClockLead answered at the last look.
    qint64 m_clockLead;
    // The looks after a sleep that still ask again for what has failed.
    int m_looksForNetwork = 0;
};
