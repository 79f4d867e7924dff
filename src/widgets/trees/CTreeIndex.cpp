#include "widgets/trees/CTreeIndex.h"

bool CTreeIndex::SetItemData(quint32 data) const
{
    if (item)
        item->setData(0, DataRole, data);
    return item;
}

bool CTreeIndex::SetItemPointer(const void* pointer) const
{
    if (item)
        item->setData(0, DataRole, QVariant::fromValue(reinterpret_cast<quintptr>(pointer)));
    return item;
}
