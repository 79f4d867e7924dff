#include "store/tables/CAdvancedCourseLite.h"

using namespace Zadeve;

void CAdvancedCourseLite::LoadTeacherCourses(CUserData&, CCoursesForUser&)
{
    // BODY
}

void CAdvancedCourseLite::LoadStudentCourses(CUserData&, CCoursesForUser&)
{
    // BODY
}

CCourse* CAdvancedCourseLite::GetCourse(int, const COleDateTime&)
{
    // BODY
    return nullptr;
}

void CAdvancedCourseLite::LoadUserCourses(const CUserNoQObject&, CCourse&, CCourses&)
{
    // BODY
}
