#pragma once

#include "model/backend/CSaveTransaction.h"
#include "store/database/CImportPause.h"

#include <optional>
#include <vector>

class CZadeveSqLiteDB;

namespace Zadeve {
class CModifiedItem;
}

// A save on the agenda database. It holds the write lock from its first to its last
// moment; a save inside another one is a part of that.
class CLiteSaveTransaction : public Zadeve::CSaveTransaction
{
public:
    explicit CLiteSaveTransaction(CZadeveSqLiteDB& database);
    ~CLiteSaveTransaction() override;
    CLiteSaveTransaction(const CLiteSaveTransaction&) = delete;
    CLiteSaveTransaction& operator=(const CLiteSaveTransaction&) = delete;

    [[nodiscard]] bool Commit() override;

    // Rows can be written. SQLite gives a transaction up by itself when the disk is full.
    bool IsOpen() const;
    // Its mark comes back when the save is undone.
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
