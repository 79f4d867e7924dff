#include "app/program/CProgramParts.h"

#include "app/login/CLoginEx.h"
#include "app/program/CSchoolWebService.h"
#include "sync/request/CWebLogin.h"

std::unique_ptr<CLoginBase> CProgramParts::CreateLogin(CAppData& hub)
{
    return std::make_unique<CLoginEx>(hub, m_keyStore, [](CLoginData& login) { return CWebLogin().Login(login); });
}

std::unique_ptr<CWebService> CProgramParts::CreateWebService(CSyncHost& host)
{
    return std::make_unique<CSchoolWebService>(host, m_services);
}
