#include "sync/tables/CTableStatusEntry.h"

COleDateTime CTableStatusEntry::GetOldest(COleDateTime CTableStatusRow::*date) const
{
    COleDateTime oldest;
    for (const CTableStatusRow& row : m_rows) {
        if (!(row.*date).IsNull() && (oldest.IsNull() || row.*date < oldest))
            oldest = row.*date;
    }
    return oldest;
}
