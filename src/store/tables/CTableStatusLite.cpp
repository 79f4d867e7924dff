#include "store/tables/CTableStatusLite.h"

void CTableStatusLite::ReadTableStatus(CTableStatusRow&)
{
    // BODY
}

bool CTableStatusLite::WriteStatuses(const std::vector<const CTableStatusRow*>&)
{
    // BODY
    return false;
}

bool CTableStatusLite::WriteStatus(const CTableStatusRow&)
{
    // BODY
    return false;
}

bool CTableStatusLite::WriteLocalReadDates(const std::vector<const CTableStatusRow*>&)
{
    // BODY
    return false;
}

bool CTableStatusLite::WriteLocalReadDate(const CTableStatusRow&)
{
    // BODY
    return false;
}

bool CTableStatusLite::DeleteTableStatus(TableNumber)
{
    // BODY
    return false;
}

bool CTableStatusLite::ClearLocalTable(TableNumber)
{
    // BODY
    return false;
}

bool CTableStatusLite::ClearAllLocalTables()
{
    // BODY
    return false;
}

COleDateTime GetPrintZadeveLastModified(const QString&)
{
    // BODY
    return {};
}
