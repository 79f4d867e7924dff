#include "store/tables/CInfoLinkLite.h"

#include "model/info/CInfoTable.h"

bool CInfoLinkLite::WriteRow(Zadeve::CInfoLink& link)
{
    return WriteMarkedRow<Zadeve::CInfoLinkRow>(TableNumber::InfoLink, link, link);
}

void CInfoLinkLite::LoadForInfo(Zadeve::CInfoTable& info)
{
    std::vector<Zadeve::CInfoLink>& links = info.MakeLinks();
    Select(QStringLiteral("SELECT %1 FROM InfoLink WHERE Deleted IS NULL AND InfoID = ?1;")
               .arg(FindTable(TableNumber::InfoLink)->GetColumnList()),
        ZnSqLite::CSqlValues().AddText(info.GetRow().globalID.ToCompactString()));
    while (MoveNext() == ZnSqLite::Row)
        ReadColumns<Zadeve::CInfoLinkRow>(links.emplace_back());
}
