#include "store/tables/CUserPropertyLite.h"

void CUserPropertyLite::Load(Zadeve::CUserConfiguration&)
{
    // BODY
}

bool CUserPropertyLite::Save(const Zadeve::CUserConfiguration&)
{
    // BODY
    return false;
}

void CUserPropertyLite::LoadAll(Zadeve::CZadeveData&)
{
    // BODY
}

bool CUserPropertyLite::SaveAll(Zadeve::CZadeveData&)
{
    // BODY
    return false;
}
