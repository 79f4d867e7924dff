#include "store/tables/CDefaultInfoLite.h"

#include "model/backend/SaveModifiedItems.h"

bool CDefaultInfoLite::WriteRow(Zadeve::CDefaultInfo& info)
{
    return WriteMarkedRow(TableNumber::DefaultInfo, info.GetRow(), info);
}

bool CDefaultInfoLite::SaveIfModified(Zadeve::CDefaultInfo& info)
{
    return !info.IsModified() || WriteRow(info);
}

bool CDefaultInfoLite::SaveModified(const Infos& infos)
{
    return Zadeve::SaveModifiedItems(infos, [this](Zadeve::CDefaultInfo& info) { return WriteRow(info); });
}

void CDefaultInfoLite::LoadForCreator(Infos& infos, const Zadeve::CUserNoQObject& user)
{
    Select(QStringLiteral("SELECT %1 FROM DefaultInfo WHERE CreatorType = %2 AND Creator = %3 AND Deleted IS NULL;")
               .arg(FindTable(TableNumber::DefaultInfo)->GetColumnList(), IDToText(user.type), IDToText(user.id)));
    while (MoveNext() == ZnSqLite::Row) {
        auto info = std::make_unique<Zadeve::CDefaultInfo>();
        ReadColumns(info->RawRow());
        const CGuid id = info->GetRow().globalID;
        infos.Add(id, std::move(info));
    }
}
