#include "store/tables/CCurrentWeekLite.h"

bool CCurrentWeekLite::FindCurrentWeek(const COleDateTime& date, Zadeve::CCurrentWeek& week)
{
    const QString condition =
        date.IsNull() ? QString() : QStringLiteral(" AND ") + ValidAtClause({}, Zadeve::StartOfDay(date));
    Select(QStringLiteral("SELECT %1 FROM CurrentWeek WHERE Deleted IS NULL%2 LIMIT 1;")
               .arg(FindTable(TableNumber::CurrentWeek)->GetColumnList(), condition));
    if (MoveNext() != ZnSqLite::Row)
        return false;
    ReadRow(week);
    return true;
}

int CCurrentWeekLite::ReadRow(Zadeve::CCurrentWeek& week)
{
    ReadColumns(week);
    return MoveNext();
}
