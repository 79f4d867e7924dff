#include "sync/assignments/CDownloadExternalTests.h"

#include "sync/CStopCheck.h"
#include "sync/assignments/CDownloadExternalGrades.h"

#include <QTimer>

namespace {

// Neither closing nor another step waits for it.
class CStoppableRequest : public CDownloadExternalGrades
{
public:
    explicit CStoppableRequest(const CSyncHost& host) : m_stop(host) { SetProgressInfo(&m_stop); }

private:
    CStopCheck m_stop;
};

} // namespace

void CDownloadExternalTestsBase::CheckLater()
{
    const auto check = [&host = m_host, teacher = m_teacher, interval = m_checkInterval] {
        host.RunTask(std::make_unique<CFinishDownloadExternalTests>(host, teacher, interval));
    };
    // A timer that is started from another thread has no owner when the program ends first.
    QObject* const context = m_host.GetContext();
    QMetaObject::invokeMethod(context, [check, context, interval = m_checkInterval] { QTimer::singleShot(interval, context, check); });
}

void CDownloadExternalTestsBase::Finish()
{
    m_host.DownloadTables();
    m_host.SetExternalTestsBusy(false);
}

void CDownloadExternalTests::Run()
{
    CStoppableRequest request(m_host);
    if (request.Download(m_host.GetIdentity().login, m_teacher) && request.IsFinished())
        Finish();
    else
        CheckLater();
}

// Without an answer nobody waits any longer: what is there is read.
void CFinishDownloadExternalTests::Run()
{
    CStoppableRequest request(m_host);
    if (!request.CheckFinished(m_host.GetIdentity().login, m_teacher) || request.IsFinished())
        Finish();
    else
        CheckLater();
}
