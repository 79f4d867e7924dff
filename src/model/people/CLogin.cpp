#include "model/people/CLogin.h"

namespace Zadeve {

void CLogin::SetUser(const CUserNoQObject& user, int schoolID)
{
    m_schoolID = schoolID;
    m_user.SetIdentity(user);
    Q_EMIT Modified();
}

void CLogin::Logout()
{
    SetUser({}, NoID);
}

} // namespace Zadeve
