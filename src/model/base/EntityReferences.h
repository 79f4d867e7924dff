#pragma once

#include "model/base/CObjectOrID.h"

#include <QList>

namespace Zadeve {

class CAbsentType;
class CClass;
class CCourse;
class CCourseHour;
class CInfoCategory;
class CRoom;
class CStudent;
class CSubject;
class CTeacher;

using CAbsentTypeOrID = CObjectOrID<CAbsentType>;
using CClassOrID = CObjectOrID<CClass>;
// A course that isn't in memory yet is read for the store's current date.
using CCourseOrID = CObjectOrID<CCourse>;
using CCourseHourOrID = CObjectOrID<CCourseHour>;
using CInfoCategoryOrID = CObjectOrID<CInfoCategory>;
using CKwotelClassOrID = CObjectOrID<CKwotelClass>;
using CRoomOrID = CObjectOrID<CRoom>;
using CStudentOrID = CObjectOrID<CStudent>;
using CSubjectOrID = CObjectOrID<CSubject>;
using CTeacherOrID = CObjectOrID<CTeacher>;
using CWeekTimeDayOrID = CObjectOrID<CWeekTimeDay>;
// These two only carry the id: Get is always null.
using CCourseTableOrID = CObjectOrID<CCourseTable>;
using CWeekTimeOrID = CObjectOrID<CWeekTime>;

template<> CAbsentTypeOrID::Lookup CAbsentTypeOrID::Find(CIDtp id);
template<> CClassOrID::Lookup CClassOrID::Find(CIDtp id);
template<> CCourseOrID::Lookup CCourseOrID::Find(CIDtp id);
template<> CCourseHourOrID::Lookup CCourseHourOrID::Find(CIDtp id);
template<> CInfoCategoryOrID::Lookup CInfoCategoryOrID::Find(CIDtp id);
template<> CKwotelClassOrID::Lookup CKwotelClassOrID::Find(CIDtp id);
template<> CRoomOrID::Lookup CRoomOrID::Find(CIDtp id);
template<> CStudentOrID::Lookup CStudentOrID::Find(CIDtp id);
template<> CSubjectOrID::Lookup CSubjectOrID::Find(CIDtp id);
template<> CTeacherOrID::Lookup CTeacherOrID::Find(CIDtp id);
template<> CWeekTimeDayOrID::Lookup CWeekTimeDayOrID::Find(CIDtp id);
template<> CCourseTableOrID::Lookup CCourseTableOrID::Find(CIDtp id);
template<> CWeekTimeOrID::Lookup CWeekTimeOrID::Find(CIDtp id);

// Base structs for entities and rows that refer to another entity.
struct CTeacherRef
{
    CTeacherOrID teacher;
};

struct CSubjectRef
{
    CSubjectOrID subject;
};

struct CWeekTimeRef
{
    CWeekTimeOrID weekTime;
};

struct CCourseTableRef
{
    CCourseTableOrID course;
};

struct CCourseHourRef
{
    CCourseHourOrID courseHour;
};

struct CRoomRef
{
    CRoomOrID room;
};

struct CRoomRefs
{
    // The first room; null when there is none or the store doesn't know it.
    CRoom* First() const;

    QList<CRoomRef> rooms;
};

} // namespace Zadeve
