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

bool CStudentCourseScheduleLite::HasRowForHour(const COleDateTime&, const Zadeve::CCourseOrID&, const Zadeve::CCourseHourOrID&)
{
    // BODY
    return false;
}

bool CStudentCourseScheduleLite::HasRowForStudent(const COleDateTime&, const Zadeve::CCourseOrID&, const Zadeve::CCourseHourOrID&, int)
{
    // BODY
    return false;
}

void CStudentCourseScheduleLite::SelectForCourseHour(const Zadeve::CCourseOrID&, const Zadeve::CCourseHourOrID&)
{
    // BODY
}

void CStudentCourseScheduleLite::SelectForCourseHourOrCourse(const Zadeve::CCourseOrID&, const Zadeve::CCourseHourOrID&)
{
    // BODY
}

void CStudentCourseScheduleLite::SelectForStudent(const Zadeve::CCourseOrID&, int)
{
    // BODY
}
