#include "model/base/TableRows.h"

namespace Zadeve {

std::int64_t CCurrentWeek::WeekIndex(const COleDateTime& date) const
{
    if (GetValidFrom().IsNull())
        return weekOffset;
    const std::int64_t days = GetValidFrom().GetDate().daysTo(date.GetDate());
    return weekOffset + (days + GetValidFrom().GetDate().dayOfWeek() - 1) / 7;
}

} // namespace Zadeve
