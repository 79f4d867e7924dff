// The hub's steps that need the store for themselves: another login, downloading everything
// again, and the factory reset.

#include "app/hub/CAppData.h"

#include "app/hub/CHubThreads.h"
#include "app/hub/CLoginBase.h"
#include "platform/files/PrivateFolder.h"

#include <QCoreApplication>
#include <QSettings>

bool CAppData::BeginStep(SaveOccasion occasion, const QString& workingMessage)
{
    if (m_isInStep || m_state.IsClosing())
        return false;
    // The reset is the way out of a database that can't be written.
    if (!m_saver.SaveEverything(occasion) && occasion != SaveOccasion::Ending)
        return false;
    m_isInStep = true;
    m_state.SetStopRequested(true);
    ClosePrinter();
    // The worker may wait for an answer that the user can't give any more.
    m_messages.CancelQuestions();
    m_messages.ShowWorkingMessage(workingMessage);
    SetUserDataReady(false);
    return true;
}

void CAppData::GiveUpStep()
{
    m_isInStep = false;
    m_state.SetStopRequested(false);
    SetUserDataReady(true);
}

bool CAppData::LoginLoop()
{
    // A sign-in that is given up forgets the stored login, which closing must not do.
    if (m_state.IsClosing())
        return false;
    if (!GetAppLogin().Login(true)) {
        QCoreApplication::quit();
        return false;
    }
    if (CMainWindowBase* window = GetMainWindow())
        window->UpdateMenus();
    return true;
}

void CAppData::SwitchLogin() { ChangeLogin(SaveOccasion::Command); }

void CAppData::EndRefusedLogin(const CLoginData& refused)
{
    if (!refused.IsSameLogin(GetAppLogin().GetLoginData()))
        return;
    if (IsUserDataReady())
        ChangeLogin(SaveOccasion::Background);
    else
        m_refusedLogin = refused;
}

void CAppData::ChangeLogin(SaveOccasion occasion)
{
    if (!BeginStep(occasion, tr("Uploaden van gegevens...")))
        return;
    // The web service refuses what a refused login sends.
    ReportUpload(FinishWorker(occasion == SaveOccasion::Command));
    if (m_state.IsClosing())
        return;
    SetCopyInfo(nullptr);
    DropEverything(false);
    GetAppLogin().Logout();
    // From here on the user can also reset the program.
    m_isInStep = false;
    if (LoginLoop())
        LoadData(false);
}

void CAppData::ReDownloadTables()
{
    if (!BeginStep(SaveOccasion::Command, tr("Herstellen van webdata...")))
        return;
    const bool isSent = FinishWorker(true) != SyncResult::Failed;
    if (m_state.IsClosing())
        return;
    if (!isSent) {
        ReportUpload(SyncResult::Failed);
        GiveUpStep();
        return;
    }
    SetCopyInfo(nullptr);
    DropEverything(false);
    bool isCleared = true;
    m_threads->RunAndWait([&](CAppDataWorkerDo& worker) { isCleared = worker.ClearTables(); });
    if (!isCleared)
        m_saver.ReportFailure();
    LoadData(false);
}

void CAppData::FactoryReset()
{
    const QString message
        = tr("Terugzetten naar fabrieksinstellingen...\nGelieve jouw agenda achteraf zelf terug op te starten.");
    if (!BeginStep(SaveOccasion::Ending, message))
        return;
    const QString loginFolder = IsLoggedIn() ? GetUserDataPath() : QString();
    FinishWorker(true);
    if (m_state.IsClosing())
        return;
    SetCopyInfo(nullptr);
    DropEverything(false);
    GetAppLogin().Logout();
    m_threads->RunAndWait([&](CAppDataWorkerDo& worker) { worker.RemoveUserFolder(loginFolder); });
    RemoveAllTemporaryFiles();
    QSettings().clear();
    Close();
}
