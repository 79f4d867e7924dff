// How the hub restores the local data: it sends the user's changes, empties the tables and downloads them again.

#include "app/hub/CAppData.h"

#include "app/hub/CHubThreads.h"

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
    DropAllData();
    bool isCleared = true;
    m_threads->RunAndWait([&](CAppDataWorkerDo& worker) { isCleared = worker.ClearTables(); });
    if (!isCleared)
        m_saver.ReportFailure();
    LoadData(false);
}
