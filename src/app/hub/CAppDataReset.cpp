// The hub's factory reset: it removes the user's data and settings from this computer, and closes the program.

#include "app/hub/CAppData.h"

#include "app/hub/CHubThreads.h"
#include "app/hub/CLoginBase.h"
#include "platform/files/PrivateFolder.h"

#include <QSettings>

void CAppData::FactoryReset()
{
    const QString message =
        tr("Terugzetten naar fabrieksinstellingen...\nGelieve jouw agenda achteraf zelf terug op te starten.");
    if (!BeginStep(SaveOccasion::Ending, message))
        return;
    const QString loginFolder = IsLoggedIn() ? GetUserDataPath() : QString();
    if (FinishWorker(true) == SyncResult::Failed)
        qWarning("The upload before the factory reset failed: changes that were not sent are lost");
    if (m_state.IsClosing())
        return;
    DropAllData();
    GetAppLogin().Logout();
    m_threads->RunAndWait([&](CAppDataWorkerDo& worker) { worker.RemoveUserFolder(loginFolder); });
    RemoveAllTemporaryFiles();
    QSettings().clear();
    Close();
}
