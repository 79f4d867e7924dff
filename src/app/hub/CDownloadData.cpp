#include "app/hub/CDownloadData.h"

#include "app/hub/CAppData.h"
#include "app/hub/CAppDataWorkerDo.h"

void CDownloadData::Run()
{
    m_hub.SetUserDataReady(false);
    m_hub.GetWorkerDo().DownloadDay(m_date);
    m_hub.SetUserDataReady(true);
}
