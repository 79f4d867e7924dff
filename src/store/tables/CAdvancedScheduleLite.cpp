#include "store/tables/CAdvancedScheduleLite.h"

#include "model/course/CCourseDays.h"
#include "model/course/CCourseHour.h"
#include "model/course/CCoursesForUser.h"

using namespace Zadeve;

namespace {

// Gives the hour the rooms that it has on the date, and narrows its validity to the period in which they stay the same.
void AddRooms(CCourseHour& hour, const QList<CCourseRoomItem>& rooms, const COleDateTime& date)
{
    for (const CCourseRoomItem& row : rooms) {
        if (row.weekHour != hour.weekHour || row.room.IsNone())
            continue;
        if (row.Contains(date)) {
            hour.rooms.append({row.room});
            hour.RestrictTo(row);
        } else {
            hour.ExcludeRange(row, date);
        }
    }
}

} // namespace

void CAdvancedScheduleLite::LoadSchedule(const CCoursesForUser& courses, const COleDateTime& date, CCourseDays& days)
{
    QStringList ids;
    for (const CCourse* course : courses.GetHeldCourses())
        ids.append(IDToText(course->id));
    const auto hours = ReadRows<CCourseScheduleItem>(TableNumber::CourseSchedule, ids);
    const auto rooms = ReadRows<CCourseRoomItem>(TableNumber::CourseRoom, ids);
    for (CCourse* course : courses.GetHeldCourses()) {
        const CCourseForUser* const followed = courses.FindCourseForUser(course->id);
        for (const CCourseScheduleItem& row : hours.value(course->id)) {
            if (!row.Contains(date)) {
                days.ExcludeRange(row, days.GetAround());
            } else if (followed->FollowsHour(row.id)) {
                auto hour = std::make_unique<CCourseHour>(row);
                hour->course = course;
                AddRooms(*hour, rooms.value(course->id), date);
                hour->RestrictToWeekTime(date);
                days.AddCourseHour(std::move(hour));
            }
        }
    }
}

template<class Row>
CAdvancedScheduleLite::CRowsByCourse<Row> CAdvancedScheduleLite::ReadRows(TableNumber number,
    const QStringList& courseIDs)
{
    CRowsByCourse<Row> rows;
    if (courseIDs.isEmpty())
        return rows;
    const CTable& table = *FindTable(number);
    Select(QStringLiteral("SELECT %1 FROM %2 WHERE Course IN (%3);")
               .arg(table.GetColumnList(), table.name, courseIDs.join(QStringLiteral(", "))));
    while (MoveNext() == ZnSqLite::Row) {
        Row row;
        ReadColumns(row);
        rows[row.course.GetID()].append(row);
    }
    return rows;
}
