#pragma once

#include "base/time/COleDateTime.h"

#include <QList>

namespace Zadeve {

class CCourse;
class CCourseClass;
class CCourseHour;
class CKwotelClass;
class CStudent;

// Finds which students belong to a class or course on a date. The lists receive the in-memory store's objects, so a
// student who is read twice is still one object.
class CStudentBackend
{
public:
    virtual ~CStudentBackend() = default;

    virtual void LoadOfKwotelClass(const CKwotelClass& kwotelClass, QList<CStudent*>& students,
        const COleDateTime& date) = 0;
    // Reads the students of the grade-book class with this abbreviation. What follows a "$" in it is ignored.
    virtual void LoadForClassAbbreviation(const QString& abbreviation, QList<CStudent*>& students,
        const COleDateTime& date) = 0;

    // True when only chosen students follow the course on that day.
    virtual bool HasCourseStudentList(int courseID, const COleDateTime& date) = 0;
    // Reads the students chosen for exactly that hour or, with a null hour, for the whole course. A student who has no
    // class yet gets one.
    virtual void LoadForCourseHour(const CCourse& course, const CCourseHour* hour, QList<CStudent*>& students,
        const COleDateTime& date) = 0;
    // Reads the students of this class who were chosen for the course or for one of its hours.
    virtual void LoadForCourseAndClass(CCourseClass& courseClass, QList<CStudent*>& students,
        const COleDateTime& date) = 0;
    // Reads the students whom the course lists by name for this class.
    virtual void LoadForCourseItem(const CCourseClass& courseClass, QList<CStudent*>& students,
        const COleDateTime& date) = 0;
};

} // namespace Zadeve
