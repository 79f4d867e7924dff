#include "app/hub/CSyncBridge.h"

#include "app/hub/CAppData.h"
#include "app/hub/CAppDataWorkerDo.h"
#include "app/hub/CLogoutTask.h"

#include <QCoreApplication>
#include <QThread>

CSyncBridge::CSyncBridge(CAppData& hub, const CHubState& state, CUserMessages& messages)
    : m_hub(hub), m_state(state), m_messages(messages)
{
}

CSyncIdentity CSyncBridge::GetIdentity() const
{
    return m_state.GetIdentity();
}
QString CSyncBridge::GetUserDataPath(const CLoginData& login) const
{
    return CAppData::GetUserDataPath(login.schoolID);
}
QString CSyncBridge::GetCommonDataPath(const CLoginData& login) const
{
    return CAppData::GetCommonDataPath(login.schoolID);
}
bool CSyncBridge::IsClosing() const
{
    return m_state.IsClosing();
}
bool CSyncBridge::IsAwaited() const
{
    return m_state.GetAwaitedDownloads().MustGiveUpSoon();
}

bool CSyncBridge::IsStopRequested() const
{
    return m_state.IsStopRequested() || m_state.GetAwaitedDownloads().MustStop();
}

void CSyncBridge::RunTask(std::unique_ptr<CWorkerTask> task)
{
    m_hub.RunTask(std::move(task));
}
void CSyncBridge::PostToMainThread(std::unique_ptr<CWorkerTask> task)
{
    m_hub.PostToMainThread(std::move(task));
}

void CSyncBridge::Announce(const QString& title, const QString& text, int buttons, std::function<void(int)> answered)
{
    m_messages.Announce(title, text, buttons, std::move(answered));
}

void CSyncBridge::ReportFailedDownload()
{
    m_hub.ReportFailedDownload(false);
}

void CSyncBridge::ShowWorkingMessage(const QString& text, bool cancelEnabled, CWebSynchronizerNotifier* notifier)
{
    m_messages.ShowWorkingMessage(text, cancelEnabled, notifier);
}

void CSyncBridge::CloseWorkingMessage()
{
    m_messages.CloseWorkingMessage();
}

void CSyncBridge::EndRefusedLogin(const CLoginData& refused)
{
    PostToMainThread(std::make_unique<CLogoutTask>(m_hub, refused));
}

bool CSyncBridge::SaveChanges()
{
    if (m_hub.thread() == QThread::currentThread())
        return m_hub.SaveChanges();
    bool isSaved = false;
    QMetaObject::invokeMethod(
        &m_hub, [&] { isSaved = m_hub.SaveChanges(); }, Qt::BlockingQueuedConnection);
    return isSaved;
}

void CSyncBridge::PrepareForClose(bool showMessages)
{
    // On the GUI thread this is a direct call. From worker B it is queued, because closing waits for B.
    QMetaObject::invokeMethod(&m_hub, [this, showMessages] { m_hub.PrepareForClose(showMessages); });
}

void CSyncBridge::Quit()
{
    QMetaObject::invokeMethod(qApp, &QCoreApplication::quit, Qt::QueuedConnection);
}
void CSyncBridge::DownloadTables()
{
    m_hub.GetWorkerDo().DownloadTables();
}

void CSyncBridge::SetExternalTestsBusy(bool busy)
{
    QMetaObject::invokeMethod(&m_hub, [this, busy] { m_hub.SetExternalTestsBusy(busy); });
}
