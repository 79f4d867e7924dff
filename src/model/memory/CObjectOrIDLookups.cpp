#include "model/base/EntityReferences.h"

#include "model/absence/CAbsentType.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseHour.h"
#include "model/info/CInfoCategory.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CClass.h"
#include "model/people/CKwotelClass.h"
#include "model/people/CRoom.h"
#include "model/people/CStudent.h"
#include "model/people/CSubject.h"
#include "model/people/CTeacher.h"

namespace Zadeve {

namespace {

// Without a store the lookup fails, but it is tried again later.
template<class Lookup, class Get> Lookup Ask(bool isFinal, Get get)
{
    CZadeveData* const data = CZadeveData::GetCurrent();
    return data ? Lookup{get(*data), isFinal} : Lookup{nullptr, false};
}

} // namespace

#define ZN_REFERENCE(Reference, isFinal, lookup)                                                                       \
    template<> Reference::Lookup Reference::Find(CIDtp id)                                                             \
    {                                                                                                                  \
        return Ask<Lookup>(isFinal, [id](CZadeveData& data) { return data.lookup; });                                  \
    }

ZN_REFERENCE(CClassOrID, true, GetClass(id))
ZN_REFERENCE(CCourseOrID, false, GetCourse(id, data.GetCurrentDate()))
ZN_REFERENCE(CCourseHourOrID, false, GetCourseHour(id))
ZN_REFERENCE(CInfoCategoryOrID, true, GetInfoCategory(id))
ZN_REFERENCE(CKwotelClassOrID, true, GetKwotelClass(id))
ZN_REFERENCE(CRoomOrID, true, GetRoom(id))
ZN_REFERENCE(CStudentOrID, true, GetStudent(id))
ZN_REFERENCE(CSubjectOrID, true, GetSubject(id))
ZN_REFERENCE(CTeacherOrID, true, GetTeacher(id))
ZN_REFERENCE(CWeekTimeDayOrID, true, GetWeekTimeDay(id))

#undef ZN_REFERENCE

template<> CAbsentTypeOrID::Lookup CAbsentTypeOrID::Find(CIDtp id)
{
    return {FindAbsentType(id), true};
}
template<> CCourseTableOrID::Lookup CCourseTableOrID::Find(CIDtp)
{
    return {nullptr, true};
}
template<> CWeekTimeOrID::Lookup CWeekTimeOrID::Find(CIDtp)
{
    return {nullptr, true};
}

CRoom* CRoomRefs::First() const
{
    return rooms.isEmpty() ? nullptr : rooms.first().room.Get();
}

} // namespace Zadeve
