#include "store/tables/CInfoLinkLite.h"

#include "model/info/CInfoLink.h"

bool CInfoLinkLite::WriteRow(Zadeve::CInfoLink& link) { return WriteMarkedRow<Zadeve::CInfoLinkRow>(TableNumber::InfoLink, link, link); }

void CInfoLinkLite::LoadForInfo(Zadeve::CInfoTable&)
{
    // BODY
}
