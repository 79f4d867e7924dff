// How the hub restores the local data: it sends the user's changes, empties the tables and downloads them again.

#include "app/hub/CAppData.h"

#include "app/hub/CHubThreads.h"
#include "app/hub/CLoginBase.h"

void CAppData::ReDownloadTables()
{
    if (!BeginStep(SaveOccasion::Command, tr("Herstellen van webdata...")))
        return;
    const SyncResult sent = FinishWorker(true);
    // When there was nothing to send, nobody has asked the web service yet. Without it an emptied agenda would stay
    // empty.
    const bool isAnswering = sent == SyncResult::NotDone ? GetAppLogin().IsAccepted() : sent == SyncResult::Success;
    if (m_state.IsClosing())
        return;
    if (!isAnswering) {
        ReportUpload(sent);
        if (sent == SyncResult::NotDone)
            ReportFailedDownload(true);
        GiveUpStep();
        return;
    }
    DropAllData();
    bool isCleared = true;
    m_threads->RunAndWait([&](CAppDataWorkerDo& worker) { isCleared = worker.ClearTables(); });
    if (!isCleared)
        m_saver.ReportFailure();
    LoadData(false);
}
