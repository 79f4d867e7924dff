#include "store/tables/CStudentCourseScheduleLite.h"

using namespace Zadeve;

namespace {

QString OfHour(const CCourseHourOrID& hour)
{
    return QStringLiteral(" AND CourseSchedule = ") + QString::number(hour.IsNone() ? 0 : hour.GetID());
}

QString ThatAreNotEmpty()
{
    return QStringLiteral(" AND (ValidTo IS NULL OR ValidFrom <= ValidTo)");
}

QString QueryOfCourse(const CCourseOrID& course, const QString& condition)
{
    const QString columns = FindTable(TableNumber::StudentCourseSchedule)->GetColumnList();
    return QStringLiteral("SELECT %1 FROM StudentCourseSchedule WHERE Course = %2%3;")
        .arg(columns, CStringConverter::IDToText(course.GetID()), condition);
}

} // namespace

bool CStudentCourseScheduleLite::Close(const COleDateTime& date, const CCourseOrID& course, const QString& condition)
{
    if (!date.IsValid())
        return false;
    return Execute(
        QStringLiteral("UPDATE StudentCourseSchedule SET ValidTo = %1, ChangedMode = 0"
                       " WHERE Course = %2%3 AND (ValidTo IS NULL OR (ValidFrom <= ValidTo AND %4 <= ValidTo));")
            .arg(DateTimeToSql(AddDays(date, -1)), IDToText(course.GetID()), condition,
                DateTimeToSql(StartOfDay(date))));
}

bool CStudentCourseScheduleLite::CloseCourse(const COleDateTime& date, const CCourseOrID& course)
{
    return Close(date, course, {});
}

bool CStudentCourseScheduleLite::CloseCourseHours(const COleDateTime& date, const CCourseOrID& course)
{
    return Close(date, course, QStringLiteral(" AND CourseSchedule <> 0"));
}

bool CStudentCourseScheduleLite::CloseCourseHour(const COleDateTime& date, const CCourseOrID& course,
    const CCourseHourOrID& hour)
{
    return Close(date, course, OfHour(hour));
}

bool CStudentCourseScheduleLite::CloseLaterRows(const COleDateTime& date, const CCourseOrID& course,
    const CCourseHourOrID& hour)
{
    return Close(date, course, OfHour(hour) + QStringLiteral(" AND ValidFrom > ") + DateTimeToSql(StartOfDay(date)));
}

void CStudentCourseScheduleLite::SelectOfCourse(const CCourseOrID& course, const QString& condition)
{
    Select(QueryOfCourse(course, condition));
}

void CStudentCourseScheduleLite::LoadForHourOnDate(const COleDateTime& date, const CCourseOrID& course,
    const CCourseHourOrID& hour, Rows& rows)
{
    const QString onDate = QStringLiteral(" AND ") + ValidAtClause({}, StartOfDay(date));
    RunAndCollect(QueryOfCourse(course, OfHour(hour) + onDate), rows);
}

void CStudentCourseScheduleLite::RunAndCollect(const QString& sql, Rows& rows)
{
    Select(sql);
    CStudentCourseSchedule row;
    while (FetchRow(row) == ZnSqLite::Row)
        rows.insert(row.student.GetID(), row);
}

void CStudentCourseScheduleLite::LoadForCourse(const CCourseOrID& course)
{
    SelectOfCourse(course, ThatAreNotEmpty());
}

int CStudentCourseScheduleLite::FetchStudent(CStudentCourseSchedule& row)
{
    return ZnSqLite::CSqLiteError(FetchRow(row)).ToHResult(false);
}

bool CStudentCourseScheduleLite::HasRowForHour(const COleDateTime& date, const CCourseOrID& course,
    const CCourseHourOrID& hour)
{
    SelectOfCourse(course, OfHour(hour) + QStringLiteral(" AND ") + ValidAtClause({}, date));
    return MoveNext() == ZnSqLite::Row;
}

bool CStudentCourseScheduleLite::HasRowForStudent(const COleDateTime& date, const CCourseOrID& course,
    const CCourseHourOrID& hour, int studentID)
{
    SelectOfCourse(course,
        OfHour(hour) + QStringLiteral(" AND Student = %1 AND %2").arg(IDToText(studentID), ValidAtClause({}, date)));
    return MoveNext() == ZnSqLite::Row;
}

void CStudentCourseScheduleLite::SelectForCourseHour(const CCourseOrID& course, const CCourseHourOrID& hour)
{
    SelectOfCourse(course, OfHour(hour) + ThatAreNotEmpty());
}

void CStudentCourseScheduleLite::SelectForCourseHourOrCourse(const CCourseOrID& course, const CCourseHourOrID& hour)
{
    const int hourID = hour.IsNone() ? 0 : hour.GetID();
    SelectOfCourse(course, QStringLiteral(" AND CourseSchedule IN (0, %1)").arg(hourID) + ThatAreNotEmpty());
}

void CStudentCourseScheduleLite::SelectForStudent(const CCourseOrID& course, int studentID)
{
    SelectOfCourse(course, QStringLiteral(" AND Student = ") + IDToText(studentID) + ThatAreNotEmpty());
}
