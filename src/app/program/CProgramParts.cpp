#include "app/program/CProgramParts.h"

#include "app/hub/CAppData.h"
#include "app/login/CLoginEx.h"
#include "app/program/CSchoolWebService.h"
#include "base/files/CProgressInfo.h"
#include "sync/request/CWebLogin.h"

namespace {

// Ends a sign-in when the program closes. A CStopCheck would also end the one after "Uitloggen".
class CClosingCheck : public CProgressInfo
{
public:
    explicit CClosingCheck(const CAppData& hub) : m_hub(hub) {}

    bool IsAborted() override { return m_hub.GetStatus() == CHubStatus::Closing; }

private:
    const CAppData& m_hub;
};

SyncResult SignIn(const CAppData& hub, CLoginData& login)
{
    CClosingCheck closing(hub);
    CWebLogin request;
    request.SetProgressInfo(&closing);
    return request.Login(login);
}

} // namespace

std::unique_ptr<CLoginBase> CProgramParts::CreateLogin(CAppData& hub)
{
    return std::make_unique<CLoginEx>(hub, m_keyStore, [&hub](CLoginData& login) { return SignIn(hub, login); });
}

std::unique_ptr<CWebService> CProgramParts::CreateWebService(CSyncHost& host)
{
    return std::make_unique<CSchoolWebService>(host, m_services);
}
