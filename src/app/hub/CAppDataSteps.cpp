// What the hub's steps have in common: changing the login, restoring and resetting each need the database for
// themselves. Closing shares the last upload and its report.

#include "app/hub/CAppData.h"

#include "app/hub/CHubThreads.h"
#include "base/core/IsGuiThread.h"

bool CAppData::BeginStep(SaveOccasion occasion, const QString& workingMessage)
{
    Q_ASSERT(IsGuiThread());
    if (m_isInStep || m_state.IsClosing())
        return false;
    // The factory reset goes on after a failed save, since it is the way out of a database that can't be written.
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

void CAppData::DropAllData()
{
    SetCopyInfo(nullptr);
    DropEverything(false);
}

SyncResult CAppData::FinishWorker(bool upload)
{
    SyncResult result = SyncResult::NotDone;
    m_threads->RunAndWait([&](CAppDataWorkerDo& worker) {
        if (upload)
            result = worker.DoUploadTables(true);
    });
    return result;
}

void CAppData::ReportFailedDownload(bool isAskedFor)
{
    const QString title = tr("Downloaden mislukte");
    const QString text = tr("Er is een fout opgetreden tijdens het downloaden van de laatste gegevens."
                            " Controleer je internetverbinding of probeer later opnieuw.");
    if (isAskedFor)
        m_messages.ShowMessage(title, text);
    else if (!m_isFailedDownloadTold.exchange(true))
        m_messages.Announce(title, text, MessageButton::Ok, [this](int) { m_isFailedDownloadTold = false; });
}

void CAppData::ReportFailedUpload()
{
    m_messages.Announce(tr("Uploaden van gegevens is mislukt."),
        tr("Wat je invulde, is op deze computer bewaard en wordt later verstuurd. Controleer je internetverbinding, of"
           " log opnieuw in als je wachtwoord veranderd is."));
}

void CAppData::ReportUpload(SyncResult result)
{
    m_messages.CloseWorkingMessage();
    if (result == SyncResult::Success)
        m_messages.ExecMessage(tr("Gegevens succesvol upgeload."), {}, MessageButton::Ok);
    else if (result == SyncResult::Failed)
        m_messages.ExecMessage(tr("Uploaden van gegevens is mislukt."), {}, MessageButton::Ok);
}
