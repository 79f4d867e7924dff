#include "sync/request/CDownloadSetup.h"

#include "sync/CSyncHost.h"
#include "sync/request/CRequestText.h"

void CDownloadSetup::PrepareRequest(const CReadWindow*, const CSyncIdentity& identity)
{
    PrepareUrl(identity.login, identity.login.GetUser());
    const QString text = CRequestText().AddText(m_runningVersion).AddText(m_waitingVersion).Fill(GetRequestFormat());
    PostRequestText(m_isQuiet ? text + QStringLiteral("&Quiet") : text);
}
