#pragma once

#include "base/time/COleDateTime.h"

namespace Zadeve {

class CCourse;
class CCourses;
class CCoursesForUser;
class CUserData;
struct CUserNoQObject;

// Finds the courses that a user has on the date of the list that is filled. The in-memory store owns the courses. The
// list's validity is narrowed to the period in which its contents stay the same.
class CAdvancedCourseBackend
{
public:
    virtual ~CAdvancedCourseBackend() = default;

    virtual void LoadTeacherCourses(CUserData& userData, CCoursesForUser& courses) = 0;
    virtual void LoadStudentCourses(CUserData& userData, CCoursesForUser& courses) = 0;
    // Reads a course with the classes that it has on the date, or on the nearest day on which it is valid. Null for an
    // unknown id.
    virtual CCourse* GetCourse(int id, const COleDateTime& date) = 0;
    // Reads the courses that share students or classes with this course, as far as the user may see them.
    virtual void LoadUserCourses(const CUserNoQObject& user, CCourse& course, CCourses& courses) = 0;
};

} // namespace Zadeve
