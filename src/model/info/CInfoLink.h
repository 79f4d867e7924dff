#pragma once

#include "model/base/TableRows.h"

namespace Zadeve {

// One target of an info that has several, held by value in the info's list. A removed target stays in the list with its
// moment of deletion, so that the removal is uploaded.
class CInfoLink : public CInfoLinkRow, public CModifiedItem
{
public:
    bool IsLive() const { return deleted.IsNull(); }
};

} // namespace Zadeve
