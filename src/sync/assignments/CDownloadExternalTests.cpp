#include "sync/assignments/CDownloadExternalTests.h"

#include "sync/CStopCheck.h"
#include "sync/assignments/CDownloadExternalGrades.h"

#include <QTimer>

void CDownloadExternalTestsBase::Run()
{
    const CLoginData login = m_host.GetIdentity().login;
    if (!login.IsSameLogin(m_login)) {
        m_host.SetExternalTestsBusy(false);
        return;
    }
    CStopCheck stop(m_host);
    CDownloadExternalGrades request;
    request.SetProgressInfo(&stop);
    Ask(request, login);
}

template<class Step> void CDownloadExternalTestsBase::RunLater() const
{
    const auto run = [&host = m_host, step = Step(*this)] { host.RunTask(std::make_unique<Step>(step)); };
    // A timer that is started from another thread has no owner when the program ends first.
    QObject* const context = m_host.GetContext();
    QMetaObject::invokeMethod(context, [=, interval = m_checkInterval] { QTimer::singleShot(interval, context, run); });
}

void CDownloadExternalTestsBase::Finish(bool isReadIn)
{
    m_host.DownloadTables();
    m_host.SetExternalTestsBusy(false);
    const Zadeve::CUserNoQObject shown = m_host.GetIdentity().shownUser.GetUser();
    if (!isReadIn || m_host.GetFailedTables().HasFailed(shown, COleDateTime::Now(), TableNumber::Info))
        m_host.ReportFailedDownload();
}

void CDownloadExternalTests::Ask(CDownloadExternalGrades& request, const CLoginData& login)
{
    if (request.Download(login, m_teacher))
        Finish(true);
    else if (m_host.IsStopRequested())
        RunLater<CDownloadExternalTests>();
    else
        RunLater<CFinishDownloadExternalTests>();
}

void CFinishDownloadExternalTests::Ask(CDownloadExternalGrades& request, const CLoginData& login)
{
    // When the service doesn't answer, what is there is read. A check that was stopped is repeated.
    const bool isAnswered = request.CheckFinished(login, m_teacher);
    const bool isOver = isAnswered ? request.IsFinished() : !m_host.IsStopRequested();
    if (isOver)
        Finish(isAnswered);
    else
        RunLater<CFinishDownloadExternalTests>();
}
