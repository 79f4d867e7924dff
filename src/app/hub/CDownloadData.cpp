#include "app/hub/CDownloadData.h"

#include "app/hub/CAppData.h"
#include "app/hub/CAppDataWorkerDo.h"

void CDownloadData::Run()
{
    m_hub.SetUserDataReady(false);
    m_hub.GetWorkerDo().SynchronizeTables(m_date, true, SyncMode::Due);
    m_hub.SetUserDataReady(true);
}
