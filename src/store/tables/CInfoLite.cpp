#include "store/tables/CInfoLite.h"

#include "model/info/CInfo.h"

using namespace Zadeve;

bool CInfoLite::WriteRow(CInfo& info) { return WriteMarkedRow(TableNumber::Info, info.GetRow(), info); }

void CInfoLite::Load(CCoursesForUser&, CInfos&, const CShowedUser&)
{
    // BODY
}

void CInfoLite::LoadList(CCourses&, const QList<CCourseClass*>&, CInfos&, const CShowedUser&)
{
    // BODY
}

void CInfoLite::LoadLinks(CInfoTable&)
{
    // BODY
}
