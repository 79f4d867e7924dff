#pragma once

#include "base/time/COleDateTime.h"

#include <QList>

namespace Zadeve {

class CCourse;
class CCourseClass;
class CCourseHour;
class CKwotelClass;
class CStudent;

// Which students belong where on a date. Every list takes the store's own objects: a
// student read twice is one object.
class CStudentBackend
{
public:
    virtual ~CStudentBackend() = default;

    virtual void LoadOfKwotelClass(const CKwotelClass& kwotelClass, QList<CStudent*>& students, const COleDateTime& date) = 0;
    // What follows a "$" in the abbreviation doesn't count.
    virtual void LoadForClassAbbreviation(const QString& abbreviation, QList<CStudent*>& students, const COleDateTime& date) = 0;

    // Whether only chosen students follow the course on that day.
    virtual bool HasCourseStudentList(int courseID, const COleDateTime& date) = 0;
    // Those chosen for exactly that hour; without an hour, for the whole course. New
    // students get their class.
    virtual void LoadForCourseHour(const CCourse& course, const CCourseHour* hour, QList<CStudent*>& students, const COleDateTime& date) = 0;
    // Those chosen for the course, or an hour of it, who are in this class.
    virtual void LoadForCourseAndClass(CCourseClass& courseClass, QList<CStudent*>& students, const COleDateTime& date) = 0;
    // Those whom the course lists by name for this class.
    virtual void LoadForCourseItem(const CCourseClass& courseClass, QList<CStudent*>& students, const COleDateTime& date) = 0;
};

} // namespace Zadeve
