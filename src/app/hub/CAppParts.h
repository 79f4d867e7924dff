#pragma once

#include <memory>

class CAppData;
class CLoginBase;
class CSyncHost;
class CWebService;

// Makes what the hub owns and doesn't know. The program has one, tests have others.
class CAppParts
{
public:
    virtual ~CAppParts() = default;

    // The hub is still being made: keep the reference, call nothing.
    virtual std::unique_ptr<CLoginBase> CreateLogin(CAppData& hub) = 0;
    virtual std::unique_ptr<CWebService> CreateWebService(CSyncHost& host) = 0;
};
