// How the hub ends: by its window, by a signal, or for an update.

#include "app/hub/CAppData.h"

#include "app/hub/CHubThreads.h"

#include <QCloseEvent>
#include <QCoreApplication>

bool CAppData::Close()
{
    QCloseEvent event;
    QCoreApplication::sendEvent(QCoreApplication::instance(), &event);
    return event.isAccepted();
}

bool CAppData::ConfirmClose() { return m_state.IsClosing() || m_saver.SaveOrAskToClose(); }

void CAppData::PrepareForClose(bool showMessages)
{
    if (m_state.IsClosing())
        return;
    const bool isSaved = m_saver.SaveEverything(SaveOccasion::Ending);
    // After a failed save, the news of a good upload would tell the user that all is well.
    UploadAndEndThreads(showMessages && isSaved);
}

void CAppData::Terminate()
{
    // A failure shows in the program's exit code.
    static_cast<void>(m_saver.SaveEverything(SaveOccasion::Ending));
    // Quitting first ends the open dialogs, and lets no new one hold up the wait for the upload.
    QCoreApplication::quit();
    UploadAndEndThreads(false);
}

void CAppData::UploadAndEndThreads(bool showMessages)
{
    if (!m_state.SetClosing())
        return;
    Q_EMIT StatusChanged(static_cast<int>(CHubStatus::Closing));
    ClosePrinter();
    m_messages.CancelQuestions();
    if (showMessages && IsLoggedIn())
        m_messages.ShowWorkingMessage(tr("Uploaden van gegevens..."));
    const SyncResult result = FinishWorker(true);
    if (showMessages)
        ReportUpload(result);
    m_threads->End();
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

void CAppData::ReportUpload(SyncResult result)
{
    m_messages.CloseWorkingMessage();
    if (result == SyncResult::Success)
        m_messages.ExecMessage(tr("Gegevens succesvol upgeload."), {}, MessageButton::Ok);
    else if (result == SyncResult::Failed)
        m_messages.ExecMessage(tr("Uploaden van gegevens is mislukt."), {}, MessageButton::Ok);
}
