#include "store/tables/CStudentClassLite.h"

std::optional<Zadeve::CStudentClassItem> CStudentClassLite::CurrentClassOfStudent(int, const COleDateTime&)
{
    // BODY
    return {};
}

void CStudentClassLite::GetClassesOfStudent(int, QList<int>&, const COleDateTime&, const COleDateTime&)
{
    // BODY
}
