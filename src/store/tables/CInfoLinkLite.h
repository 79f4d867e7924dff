#pragma once

#include "model/backend/CInfoLinkBackend.h"
#include "store/rows/CUploadedTableLite.h"

namespace Zadeve {
class CInfoTable;
}

class CInfoLinkLite : public Zadeve::CInfoLinkBackend,
                      public CUploadedTableLite<Zadeve::CInfoLinkRow, TableNumber::InfoLink>
{
public:
    using CUploadedTableLite::CUploadedTableLite;
    using CUploadedTableLite::WriteRow;

    [[nodiscard]] bool WriteRow(Zadeve::CInfoLink& link) override;
    // Adds the info's links that aren't deleted to its list of links.
    void LoadForInfo(Zadeve::CInfoTable& info);
};
