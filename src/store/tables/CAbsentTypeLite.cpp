#include "store/tables/CAbsentTypeLite.h"

void CAbsentTypeLite::LoadAll(Zadeve::CAbsentTypes&)
{
    // BODY
}
