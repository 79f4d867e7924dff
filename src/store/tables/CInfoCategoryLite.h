#pragma once

#include "model/info/CInfoCategory.h"
#include "store/rows/CTableLite.h"

class CInfoCategoryLite : public CTableLite<Zadeve::CInfoCategoryRow, TableNumber::InfoCategory>
{
public:
    using CTableLite::CTableLite;

    // Reads all categories, deleted ones too, in the order in which lists show them.
    void LoadAll(Zadeve::CObjectCache<Zadeve::CInfoCategory>& categories)
    {
        CTableLite::LoadAll(categories, QStringLiteral("ORDER BY Sequence, ID"));
    }
};
