#include "store/tables/CDefaultInfoLite.h"

bool CDefaultInfoLite::WriteRow(Zadeve::CDefaultInfo& info)
{
    return WriteMarkedRow(TableNumber::DefaultInfo, info.GetRow(), info);
}

bool CDefaultInfoLite::SaveModified(const Infos& infos)
{
    bool isSaved = true;
    for (int i = 0; i < infos.GetSize(); ++i) {
        Zadeve::CDefaultInfo& info = *infos.At(i);
        if (info.IsModified() && !WriteRow(info))
            isSaved = false;
    }
    return isSaved;
}

void CDefaultInfoLite::LoadForCreator(Infos&, const Zadeve::CUserNoQObject&)
{
    // BODY
}
