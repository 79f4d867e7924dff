#pragma once

#include "model/backend/CInfoColorBackend.h"
#include "store/rows/CUploadedTableLite.h"

class CInfoColorLite : public Zadeve::CInfoColorBackend,
                       public CUploadedTableLite<Zadeve::CInfoColorRow, TableNumber::InfoColor>
{
public:
    using CUploadedTableLite::CUploadedTableLite;
    using CUploadedTableLite::WriteRow;

    [[nodiscard]] bool WriteRow(Zadeve::CInfoColor& color) override;
};
