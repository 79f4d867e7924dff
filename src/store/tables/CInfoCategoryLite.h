#pragma once

#include "model/info/CInfoCategory.h"
#include "store/rows/CTableLite.h"

class CInfoCategoryLite : public CTableLite<Zadeve::CInfoCategoryRow, TableNumber::InfoCategory>
{
public:
    using CTableLite::CTableLite;

    // In the order of the category lists; deleted ones too.
    void LoadAll(Zadeve::CObjectCache<Zadeve::CInfoCategory>& categories)
    {
        CTableLite::LoadAll(categories, QStringLiteral("ORDER BY Sequence, ID"));
    }
};
