#pragma once

#include "model/backend/CSaveTransaction.h"
#include "store/database/CImportPause.h"

#include <optional>
#include <vector>

class CZadeveSqLiteDB;

namespace Zadeve {
class CModifiedItem;
}

// A save on the agenda database. It holds the write lock until it is committed or destroyed. A save that is begun
// inside another becomes a savepoint of the outer save.
class CLiteSaveTransaction : public Zadeve::CSaveTransaction
{
public:
    explicit CLiteSaveTransaction(CZadeveSqLiteDB& database);
    ~CLiteSaveTransaction() override;
    CLiteSaveTransaction(const CLiteSaveTransaction&) = delete;
    CLiteSaveTransaction& operator=(const CLiteSaveTransaction&) = delete;

    [[nodiscard]] bool Commit() override;

    // True while rows can be written. SQLite rolls a transaction back by itself when the disk is full.
    bool IsOpen() const;
    // The item will be marked as modified again if the save is undone.
    void Remember(Zadeve::CModifiedItem& item) { m_items.push_back(&item); }

private:
    void End(bool isCommitted);

    CZadeveSqLiteDB& m_database;
    CLiteSaveTransaction* m_outer;
    std::optional<CImportPause> m_pause;
    std::vector<Zadeve::CModifiedItem*> m_items;
    bool m_isBegun = false;
    bool m_isEnded = false;
};
