#include "store/tables/CStudentLite.h"

void CStudentLite::LoadOfKwotelClass(const Zadeve::CKwotelClass&, QList<Zadeve::CStudent*>&, const COleDateTime&)
{
    // BODY
}

void CStudentLite::LoadForClassAbbreviation(const QString&, QList<Zadeve::CStudent*>&, const COleDateTime&)
{
    // BODY
}

bool CStudentLite::HasCourseStudentList(int, const COleDateTime&)
{
    // BODY
    return false;
}

void CStudentLite::LoadForCourseHour(const Zadeve::CCourse&, const Zadeve::CCourseHour*, QList<Zadeve::CStudent*>&, const COleDateTime&)
{
    // BODY
}

void CStudentLite::LoadForCourseAndClass(Zadeve::CCourseClass&, QList<Zadeve::CStudent*>&, const COleDateTime&)
{
    // BODY
}

void CStudentLite::LoadForCourseItem(const Zadeve::CCourseClass&, QList<Zadeve::CStudent*>&, const COleDateTime&)
{
    // BODY
}

bool CStudentLite::ReadStudent(int, Zadeve::CStudentRow&)
{
    // BODY
    return false;
}

void CStudentLite::LoadForCourse(const Zadeve::CCourse&, QList<Zadeve::CStudent*>&, const COleDateTime&)
{
    // BODY
}

void CStudentLite::LoadForCourseSchedule(const Zadeve::CCourse&, QList<Zadeve::CStudent*>&, const COleDateTime&)
{
    // BODY
}
