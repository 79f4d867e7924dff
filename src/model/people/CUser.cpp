#include "model/people/CUser.h"

namespace Zadeve {

void CUser::SetIdentity(const CUserNoQObject& identity)
{
    static_cast<CUserNoQObject&>(*this) = identity;
    Q_EMIT TypeChanged();
}

} // namespace Zadeve
