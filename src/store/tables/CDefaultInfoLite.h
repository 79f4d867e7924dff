#pragma once

#include "model/info/CDefaultInfo.h"
#include "store/rows/CUploadedTableLite.h"

class CDefaultInfoLite : public CUploadedTableLite<Zadeve::CDefaultInfoRow, TableNumber::DefaultInfo>
{
public:
    using Infos = Zadeve::CObjectCache<Zadeve::CDefaultInfo, CGuid>;

    using CUploadedTableLite::CUploadedTableLite;
    using CUploadedTableLite::WriteRow;

    // The user's live ones.
    void LoadForCreator(Infos& infos, const Zadeve::CUserNoQObject& user);
    // Clears the modified mark when the row is written.
    [[nodiscard]] bool WriteRow(Zadeve::CDefaultInfo& info);
    [[nodiscard]] bool SaveIfModified(Zadeve::CDefaultInfo& info);
    // False when one wasn't written; it stays marked.
    [[nodiscard]] bool SaveModified(const Infos& infos);
};
