#pragma once

#include "sync/CSyncHost.h"

class CAppData;

// Ends a login that the web service refused. GUI thread.
class CLogoutTask : public CWorkerTask
{
public:
    CLogoutTask(CAppData& hub, const CLoginData& refused) : m_hub(hub), m_refused(refused) {}
    void Run() override;

private:
    CAppData& m_hub;
    const CLoginData m_refused;
};
