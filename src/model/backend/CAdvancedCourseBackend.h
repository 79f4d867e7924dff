#pragma once

#include "base/time/COleDateTime.h"

namespace Zadeve {

class CCourse;
class CCourses;
class CCoursesForUser;
class CUserData;
struct CUserNoQObject;

// Who has which courses on the date of the list that is filled. The courses are the
// store's, and the list's validity is narrowed to the period in which it stays the same.
class CAdvancedCourseBackend
{
public:
    virtual ~CAdvancedCourseBackend() = default;

    virtual void LoadTeacherCourses(CUserData& userData, CCoursesForUser& courses) = 0;
    virtual void LoadStudentCourses(CUserData& userData, CCoursesForUser& courses) = 0;
    // Complete, with its classes on the date, or on the nearest day on which the course
    // is valid. Null for an unknown id.
    virtual CCourse* GetCourse(int id, const COleDateTime& date) = 0;
    // The courses that share students or classes with this one, as far as the signed-in
    // user may see them.
    virtual void LoadUserCourses(const CUserNoQObject& user, CCourse& course, CCourses& courses) = 0;
};

} // namespace Zadeve
