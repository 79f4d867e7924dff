#pragma once

#include "base/core/IsGuiThread.h"
#include "model/backend/CBackendFactory.h"
#include "model/backend/CSaveTransaction.h"
#include "model/base/CObjectCache.h"

#include <memory>

namespace Zadeve {

// Writes the modified items in one transaction, which is only begun when an item is modified. False when an item wasn't
// written: that item stays marked, and the others are still saved.
template<class Item, class Key, class Write>
[[nodiscard]] bool SaveModifiedItems(const CObjectCache<Item, Key>& items, Write write)
{
    Q_ASSERT(IsGuiThread());
    std::unique_ptr<CSaveTransaction> transaction;
    bool isSaved = true;
    for (int i = 0; i < items.GetSize(); ++i) {
        Item& item = *items.At(i);
        if (!item.IsModified())
            continue;
        if (!transaction)
            transaction = BeginSave();
        isSaved &= write(item);
    }
    return !transaction || (transaction->Commit() && isSaved);
}

} // namespace Zadeve
