#pragma once

#include "app/hub/CAppParts.h"
#include "platform/secrets/DesktopKeyStore.h"
#include "platform/services/SystemdServices.h"

// What the hub of the program is made of: the real web service, and the real desktop.
class CProgramParts : public CAppParts
{
public:
    std::unique_ptr<CLoginBase> CreateLogin(CAppData& hub) override;
    std::unique_ptr<CWebService> CreateWebService(CSyncHost& host) override;

private:
    DesktopKeyStore m_keyStore;
    SystemdServices m_services;
};
