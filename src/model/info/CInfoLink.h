#pragma once

#include "model/base/TableRows.h"

namespace Zadeve {

// One target of an info that has several: a value in the info's list. A target that is
// taken away stays there with its Deleted moment, so that the web service hears of it.
class CInfoLink : public CInfoLinkRow, public CModifiedItem
{
public:
    bool IsLive() const { return deleted.IsNull(); }
};

} // namespace Zadeve
