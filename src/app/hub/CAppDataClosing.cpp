// How the hub ends: by its window, by a signal, or for an update.

#include "app/hub/CAppData.h"

#include "app/hub/CHubThreads.h"
#include "base/core/IsGuiThread.h"

#include <QCloseEvent>
#include <QCoreApplication>

bool CAppData::Close()
{
    QCloseEvent event;
    QCoreApplication::sendEvent(QCoreApplication::instance(), &event);
    return event.isAccepted();
}

bool CAppData::ConfirmClose()
{
    Q_ASSERT(IsGuiThread());
    return m_state.IsClosing() || m_saver.SaveOrAskToClose();
}

void CAppData::PrepareForClose(bool showMessages)
{
    Q_ASSERT(IsGuiThread());
    if (m_state.IsClosing())
        return;
    // This save also takes in what an input method is composing. The one that counts comes when the dialogs have
    // closed.
    static_cast<void>(m_saver.SaveEverything(SaveOccasion::Ending));
    UploadAndEndThreads(showMessages);
}

void CAppData::Terminate()
{
    Q_ASSERT(IsGuiThread());
    // A failure shows in the program's exit code.
    static_cast<void>(m_saver.SaveEverything(SaveOccasion::Ending));
    // Quitting first ends the open dialogs, and keeps new ones from holding up the wait for the upload.
    QCoreApplication::quit();
    UploadAndEndThreads(false);
}

void CAppData::UploadAndEndThreads(bool showMessages)
{
    if (!m_state.SetClosing())
        return;
    Q_EMIT StatusChanged(static_cast<int>(CHubStatus::Closing));
    // That has closed the dialogs. While another window is in front, a time or date that was typed in one of them only
    // now reaches its lesson.
    const bool isSaved = m_saver.SaveEverything(SaveOccasion::Ending);
    // After a failed save, the news of a good upload would tell the user that all is well.
    showMessages = showMessages && isSaved;
    ClosePrinter();
    m_messages.CancelQuestions();
    if (showMessages && IsLoggedIn())
        m_messages.ShowWorkingMessage(tr("Uploaden van gegevens..."));
    const SyncResult result = FinishWorker(true);
    if (showMessages)
        ReportUpload(result);
    m_threads->End();
}
