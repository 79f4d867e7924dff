#include "store/tables/CStudentCourseScheduleLite.h"

using namespace Zadeve;

bool CStudentCourseScheduleLite::CloseCourse(const COleDateTime&, const CCourseOrID&)
{
    // BODY
    return false;
}

bool CStudentCourseScheduleLite::CloseCourseHours(const COleDateTime&, const CCourseOrID&)
{
    // BODY
    return false;
}

bool CStudentCourseScheduleLite::CloseCourseHour(const COleDateTime&, const CCourseOrID&, const CCourseHourOrID&)
{
    // BODY
    return false;
}

bool CStudentCourseScheduleLite::CloseLaterRows(const COleDateTime&, const CCourseOrID&, const CCourseHourOrID&)
{
    // BODY
    return false;
}

void CStudentCourseScheduleLite::LoadForHourOnDate(const COleDateTime&, const CCourseOrID&, const CCourseHourOrID&, Rows&)
{
    // BODY
}

void CStudentCourseScheduleLite::LoadForCourse(const CCourseOrID&)
{
    // BODY
}

int CStudentCourseScheduleLite::FetchStudent(CStudentCourseSchedule& row)
{
    return ZnSqLite::CSqLiteError(FetchRow(row)).ToHResult(false);
}
