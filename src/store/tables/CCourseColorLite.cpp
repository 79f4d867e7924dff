#include "store/tables/CCourseColorLite.h"

#include "model/backend/SaveModifiedItems.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseColor.h"

bool CCourseColorLite::LoadCourseColor(const Zadeve::CCourse& course, Zadeve::CCourseColor& color,
    const Zadeve::CUserNoQObject& user)
{
    const QString columns = FindTable(TableNumber::CourseColor)->GetColumnList();
    Select(QStringLiteral("SELECT %1 FROM CourseColor WHERE UserType = %2 AND User = %3"
                          " AND (Course = %4 OR Course IN (SELECT ID FROM Course"
                          " WHERE ScheduleID = %5)) ORDER BY Course = %4 DESC LIMIT 1;")
               .arg(columns, IDToText(user.type), IDToText(user.id), IDToText(course.id),
                   Int64IDToText(course.scheduleID)));
    if (MoveNext() != ZnSqLite::Row)
        return false;
    ReadColumns(color.RawRow());
    return true;
}

bool CCourseColorLite::WriteRow(Zadeve::CCourseColor& color)
{
    return WriteMarkedRow(TableNumber::CourseColor, color.GetRow(), color);
}

bool CCourseColorLite::SaveModified(const Zadeve::CObjectCache<Zadeve::CCourseColor>& colors)
{
    return Zadeve::SaveModifiedItems(colors, [this](Zadeve::CCourseColor& color) { return WriteRow(color); });
}
