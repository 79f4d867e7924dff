#pragma once

#include <memory>

class CAppData;
class CLoginBase;
class CSyncHost;
class CWebService;

// Creates the login and the web service, which the hub owns but knows only by their interfaces. Tests bring fakes.
class CAppParts
{
public:
    virtual ~CAppParts() = default;

    // The hub is still under construction: these may keep the reference, but must not call it.
    virtual std::unique_ptr<CLoginBase> CreateLogin(CAppData& hub) = 0;
    virtual std::unique_ptr<CWebService> CreateWebService(CSyncHost& host) = 0;
};
