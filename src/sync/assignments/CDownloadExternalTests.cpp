#include "sync/assignments/CDownloadExternalTests.h"

#include "sync/CSyncHost.h"
#include "sync/assignments/CDownloadExternalGrades.h"

#include <QCoreApplication>
#include <QTimer>

void CDownloadExternalTestsBase::CheckLater()
{
    QTimer::singleShot(m_checkInterval, QCoreApplication::instance(), [&host = m_host, teacher = m_teacher, interval = m_checkInterval] {
        host.RunTask(std::make_unique<CFinishDownloadExternalTests>(host, teacher, interval));
    });
}

void CDownloadExternalTestsBase::Finish()
{
    m_host.DownloadTables();
    m_host.SetExternalTestsBusy(false);
}

void CDownloadExternalTests::Run()
{
    CDownloadExternalGrades request;
    if (request.Download(m_host.GetIdentity().login, m_teacher) && request.IsFinished())
        Finish();
    else
        CheckLater();
}

// Without an answer nobody waits any longer: what is there is read.
void CFinishDownloadExternalTests::Run()
{
    CDownloadExternalGrades request;
    if (!request.CheckFinished(m_host.GetIdentity().login, m_teacher) || request.IsFinished())
        Finish();
    else
        CheckLater();
}
