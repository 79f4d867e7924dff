// How the hub signs a user in, and how it changes to another login.

#include "app/hub/CAppData.h"

#include "app/hub/CLoginBase.h"
#include "base/core/IsGuiThread.h"
#include "sync/SyncResult.h"

#include <QCoreApplication>

bool CAppData::LoginLoop()
{
    Q_ASSERT(IsGuiThread());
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

void CAppData::SwitchLogin()
{
    ChangeLogin(SaveOccasion::Command);
}

void CAppData::EndRefusedLogin(const CLoginData& refused)
{
    Q_ASSERT(IsGuiThread());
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
    // Nothing is uploaded for a refused login: the web service would refuse the upload as well.
    ReportUpload(FinishWorker(occasion == SaveOccasion::Command));
    if (m_state.IsClosing())
        return;
    DropAllData();
    GetAppLogin().Logout();
    // From here on the user can also reset the program.
    m_isInStep = false;
    if (LoginLoop())
        LoadData(false);
}
