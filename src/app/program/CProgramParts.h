#pragma once

#include "app/hub/CAppParts.h"

class KeyStore;
class ServiceManager;

// What the hub of the program is made of: the real login and the real web service.
class CProgramParts : public CAppParts
{
public:
    // Both outlive the hub.
    CProgramParts(KeyStore& keyStore, ServiceManager& services) : m_keyStore(keyStore), m_services(services) {}

    std::unique_ptr<CLoginBase> CreateLogin(CAppData& hub) override;
    std::unique_ptr<CWebService> CreateWebService(CSyncHost& host) override;

private:
    KeyStore& m_keyStore;
    ServiceManager& m_services;
};
