#pragma once

#include "app/hub/CAppParts.h"

class KeyStore;
class ServiceManager;

// Gives the hub the real login and the real web service.
class CProgramParts : public CAppParts
{
public:
    // The key store and the service manager must outlive the hub.
    CProgramParts(KeyStore& keyStore, ServiceManager& services) : m_keyStore(keyStore), m_services(services) {}

    std::unique_ptr<CLoginBase> CreateLogin(CAppData& hub) override;
    std::unique_ptr<CWebService> CreateWebService(CSyncHost& host) override;

private:
    KeyStore& m_keyStore;
    ServiceManager& m_services;
};
