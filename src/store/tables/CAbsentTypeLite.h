#pragma once

#include "store/rows/CTableLite.h"

namespace Zadeve {
class CAbsentTypes;
}

class CAbsentTypeLite : public CTableLite<Zadeve::CAbsentTypeRow, TableNumber::AbsentType>
{
public:
    using CTableLite::CTableLite;

    // Adds the types that aren't deleted.
    void LoadAll(Zadeve::CAbsentTypes& types);
};
