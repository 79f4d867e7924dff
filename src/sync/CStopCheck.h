#pragma once

#include "base/files/CProgressInfo.h"
#include "sync/CSyncHost.h"

// Ends a transfer of worker B when the program closes or requests a stop.
class CStopCheck : public CProgressInfo
{
public:
    // The host isn't owned.
    explicit CStopCheck(const CSyncHost& host) : m_host(host) {}

    bool IsAborted() override { return m_host.MustStop(); }

private:
    const CSyncHost& m_host;
};
