#include "store/tables/CCourseScheduleLite.h"

#include "model/course/CCourseHour.h"

std::unique_ptr<Zadeve::CCourseHour> CCourseScheduleLite::LoadCourseHour(int id)
{
    Select(QStringLiteral("SELECT %1 FROM CourseSchedule WHERE ID = %2;")
               .arg(FindTable(TableNumber::CourseSchedule)->GetColumnList(), IDToText(id)));
    if (MoveNext() != ZnSqLite::Row)
        return nullptr;
    Zadeve::CCourseScheduleItem row;
    ReadColumns(row);
    return std::make_unique<Zadeve::CCourseHour>(row);
}
