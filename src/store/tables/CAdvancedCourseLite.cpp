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

void CAdvancedCourseLite::AppendTeacherFilter(const Zadeve::CUserNoQObject&, QList<int>&, const COleDateTime&, const COleDateTime&, bool)
{
    // BODY
}

void CAdvancedCourseLite::AppendStudentClassJoin(const Zadeve::CUserNoQObject&, QList<int>&, const COleDateTime&, const COleDateTime&, bool)
{
    // BODY
}
