#include "store/tables/CUserStudentLite.h"

void CUserStudentLite::LoadStudentsOfUser(QList<Zadeve::CStudent*>&, const Zadeve::CUserNoQObject&)
{
    // BODY
}
