#pragma once

#include "store/rows/CTableLite.h"

namespace Zadeve {
class CAbsentTypes;
}

class CAbsentTypeLite : public CTableLite<Zadeve::CAbsentTypeRow, TableNumber::AbsentType>
{
public:
    using CTableLite::CTableLite;

    // Those in use.
    void LoadAll(Zadeve::CAbsentTypes& types);
};
