#include "store/tables/CKwotelClassLite.h"

#include "model/people/CClass.h"
#include "model/people/CKwotelClass.h"

void CKwotelClassLite::LoadKwotelClassesOfYear(int, QList<Zadeve::CKwotelClass*>&, Zadeve::CObjectCache<Zadeve::CKwotelClass>&)
{
    // BODY
}

QSet<int> CKwotelClassLite::IDsOfClasses(const QSet<Zadeve::CClass*>&, int, int)
{
    // BODY
    return {};
}

int CKwotelClassLite::FindClassOfKwotelClass(const Zadeve::CKwotelClass&, const QDate&)
{
    // BODY
    return Zadeve::NoID;
}

bool CKwotelClassLite::ReadById(int, Zadeve::CKwotelClassRow&)
{
    // BODY
    return false;
}
