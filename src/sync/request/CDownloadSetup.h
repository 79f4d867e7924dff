#pragma once

#include "sync/request/CDownload.h"

// Asks for an installer that is newer than the running version and the one that already
// waits. The reply's header "Zadeve-Version" tells what it brings.
class CDownloadSetup : public CDownload
{
public:
    // A quiet installer asks nothing: for the upgrade service.
    CDownloadSetup(const QString& runningVersion, const QString& waitingVersion, bool isQuiet)
        : CDownload("setup"), m_runningVersion(runningVersion), m_waitingVersion(waitingVersion), m_isQuiet(isQuiet)
    {
    }

protected:
    void PrepareRequest(const CReadWindow* window, const CSyncIdentity& identity) override;

private:
    const QString m_runningVersion;
    const QString m_waitingVersion;
    const bool m_isQuiet;
};
