#pragma once

#include "model/backend/CAdvancedCourseBackend.h"
#include "store/rows/CLiteAccessor.h"

#include <functional>

namespace Zadeve {
class CCourseForUser;
}

class CAdvancedCourseLite : public Zadeve::CAdvancedCourseBackend, public CLiteAccessor
{
public:
    using CLiteAccessor::CLiteAccessor;

    void LoadTeacherCourses(Zadeve::CUserData& userData, Zadeve::CCoursesForUser& courses) override;
    void LoadStudentCourses(Zadeve::CUserData& userData, Zadeve::CCoursesForUser& courses) override;
    Zadeve::CCourse* GetCourse(int id, const COleDateTime& date) override;
    void LoadUserCourses(const Zadeve::CUserNoQObject& user, Zadeve::CCourse& course, Zadeve::CCourses& courses) override;

    // For the download, on any thread: append the ids of the courses that a teacher, or a
    // student, has in the period; a null bound is open. Related takes all courses with
    // the same ScheduleID.
    void AppendTeacherFilter(const Zadeve::CUserNoQObject& user, QList<int>& ids, const COleDateTime& from, const COleDateTime& to, bool related);
    void AppendStudentClassJoin(const Zadeve::CUserNoQObject& user, QList<int>& ids, const COleDateTime& from, const COleDateTime& to, bool related);

private:
    using IsWanted = std::function<bool(const Zadeve::CCourse& course)>;

    // The filter is what follows "FROM Course". A course that isn't wanted with the
    // classes that it has on the list's date only narrows the list's period.
    void ReadCourses(const QString& filter, const ZnSqLite::CSqlValues& values, Zadeve::CCourses& courses, const IsWanted& isWanted);
    static void AddCourseToList(Zadeve::CCourse* course, Zadeve::CCourses& courses, const IsWanted& isWanted);

    // Adds to the filter what the signed-in user may see of somebody else's courses.
    // Nothing at all when false.
    static bool AppendUserCourseFilter(const Zadeve::CUserNoQObject& user, QString& filter);
    // All three read further courses into the list, as far as the filter lets them.
    void AddCoursesOfStudent(const QString& filter, int studentID, Zadeve::CCourses& courses);
    void AddCoursesOfStudents(const QString& filter, const Zadeve::CCourse& course, Zadeve::CCourses& courses);
    void AddCoursesOfKwotelClass(const QString& filter, const QString& abbreviation, Zadeve::CCourses& courses);
    void AddCoursesOfClass(const QString& filter, int classID, Zadeve::CCourses& courses);

    // Both narrow the list's period to the one in which their answer stays the same.
    // The abbreviation of the grade-book class that the student is in, if he is in one.
    std::optional<QString> FindKwotelClassOfStudent(int studentID, Zadeve::CCourses& courses);
    // The course items that list the student by name.
    QSet<int> FindCourseItemsOfStudent(int studentID, Zadeve::CCourses& courses);

    void MergeCourses(Zadeve::CUserData& userData, const Zadeve::CCourses& found, Zadeve::CCoursesForUser& courses);
    void MergeStudentCourses(Zadeve::CUserData& userData, const Zadeve::CCourses& found, Zadeve::CCoursesForUser& courses);
    // Which hours of the course the student follows.
    void SelectHours(Zadeve::CCourseForUser& course, int studentID, const COleDateTime& date);

    void SelectCourseIDs(const QString& filter, QList<int>& ids, const COleDateTime& from, const COleDateTime& to, bool related);
};
