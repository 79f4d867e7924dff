#include "store/tables/CWeekCountLite.h"

bool CWeekCountLite::FindWeekCount(const COleDateTime& date, Zadeve::CWeekCount& weekCount)
{
    const QString condition =
        date.IsNull() ? QString() : QStringLiteral(" WHERE ") + ValidAtClause({}, Zadeve::StartOfDay(date));
    Select(QStringLiteral("SELECT %1 FROM WeekCount%2 LIMIT 1;")
               .arg(FindTable(TableNumber::WeekCount)->GetColumnList(), condition));
    if (MoveNext() != ZnSqLite::Row)
        return false;
    ReadRow(weekCount);
    return true;
}

int CWeekCountLite::ReadRow(Zadeve::CWeekCount& weekCount)
{
    ReadColumns(weekCount);
    return MoveNext();
}
