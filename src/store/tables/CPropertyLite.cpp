#include "store/tables/CPropertyLite.h"

bool CPropertyLite::ReadProperties(CPropertyRecord&)
{
    // BODY
    return false;
}

bool CPropertyLite::WriteProperty(int, int)
{
    // BODY
    return false;
}

bool CPropertyLite::WriteProperty(int, double)
{
    // BODY
    return false;
}

bool CPropertyLite::WriteProperty(int, const QString&)
{
    // BODY
    return false;
}

bool CPropertyLite::WriteProperties(const CPropertyRecord&)
{
    // BODY
    return false;
}

bool CPropertyLite::WriteSchemaVersion()
{
    // BODY
    return false;
}
