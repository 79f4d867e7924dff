#pragma once

#include "model/people/CUser.h"

namespace Zadeve {

// The creator or the target of an info, for screens. Follows the info, its parent.
class CInfoUser : public CUser
{
    Q_OBJECT
    Q_PROPERTY(QString name READ GetName NOTIFY TypeChanged)
public:
    using CUser::CUser;
};

} // namespace Zadeve
