#include "sync/tables/ElementNames.h"

#include "store/database/Tables.h"

namespace {

constexpr struct
{
    TableNumber table;
    const char* column;
    const char* element;
} renamings[] = {
    {TableNumber::CourseSchedule, "WeekHour", "Hour"},
    {TableNumber::CourseRoom, "WeekHour", "Hour"},
    {TableNumber::Info, "Date", "Start"},
    {TableNumber::Info, "EndDate", "End"},
    {TableNumber::WeekCount, "WeekCount", "Count"},
};

} // namespace

QStringList GetElementNames(TableNumber table)
{
    QStringList names = FindTable(table)->columns;
    for (QString& name : names) {
        if (name == QLatin1String("ChangedMode"))
            name.clear();
    }
    for (const auto& renaming : renamings) {
        if (renaming.table != table)
            continue;
        const int column = names.indexOf(QLatin1String(renaming.column));
        Q_ASSERT(column >= 0);
        names[column] = QLatin1String(renaming.element);
    }
    return names;
}
