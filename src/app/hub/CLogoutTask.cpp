#include "app/hub/CLogoutTask.h"

#include "app/hub/CAppData.h"

void CLogoutTask::Run()
{
    m_hub.EndRefusedLogin(m_refused);
}
