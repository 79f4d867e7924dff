#pragma once

#include "model/info/CDefaultInfo.h"
#include "store/rows/CUploadedTableLite.h"

// Reads and writes the texts that users keep ready for new infos.
class CDefaultInfoLite : public CUploadedTableLite<Zadeve::CDefaultInfoRow, TableNumber::DefaultInfo>
{
public:
    using Infos = Zadeve::CObjectCache<Zadeve::CDefaultInfo, CGuid>;

    using CUploadedTableLite::CUploadedTableLite;
    using CUploadedTableLite::WriteRow;

    // Adds the user's default infos that aren't deleted.
    void LoadForCreator(Infos& infos, const Zadeve::CUserNoQObject& user);
    // Clears the object's modified mark when the row was written. False when the write failed.
    [[nodiscard]] bool WriteRow(Zadeve::CDefaultInfo& info);
    [[nodiscard]] bool SaveIfModified(Zadeve::CDefaultInfo& info);
    // Writes the modified default infos in one transaction. False when one of them wasn't written; it stays marked.
    [[nodiscard]] bool SaveModified(const Infos& infos);
};
