#include "sync/request/CDownloadStudentPhoto.h"

#include "sync/CSyncHost.h"
#include "sync/request/CRequestText.h"

void CDownloadStudentPhoto::PrepareRequest(const CReadWindow*, const CSyncIdentity& identity)
{
    PrepareUrl(identity.login, identity.shownUser.GetUser());
    PostRequestText(CRequestText().AddLogin(identity.login).AddInt(m_student).Fill(GetRequestFormat()));
}
