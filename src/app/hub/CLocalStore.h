#pragma once

#include "store/database/CZadeveSqLiteDB.h"
#include "store/tables/CLiteBackendFactory.h"

// The database of one school, with what gives it to the agenda's data. One that was never
// opened answers that nothing is there.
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
