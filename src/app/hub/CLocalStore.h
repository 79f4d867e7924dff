#pragma once

#include "store/database/CZadeveSqLiteDB.h"
#include "store/tables/CLiteBackendFactory.h"

// The database of one school, with the factory through which the agenda's data reach it. A store that was never opened
// reads as empty.
struct CLocalStore
{
    // GUI thread: from now on the agenda's data read and write here.
    void MakeCurrent()
    {
        CZadeveSqLiteDB::SetCurrent(&database);
        Zadeve::CBackendFactory::SetCurrent(&factory);
    }

    CZadeveSqLiteDB database;
    CLiteBackendFactory factory{database};
};
