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
    void LoadUserCourses(const Zadeve::CUserNoQObject& user, Zadeve::CCourse& course,
        Zadeve::CCourses& courses) override;

    // These append the ids of the courses that a teacher, or a student, has in the period; a null bound is open. With
    // related they append all courses that share a ScheduleID with those. The download calls them, on any thread.
    void AppendTeacherFilter(const Zadeve::CUserNoQObject& user, QList<int>& ids, const COleDateTime& from,
        const COleDateTime& to, bool related);
    void AppendStudentClassJoin(const Zadeve::CUserNoQObject& user, QList<int>& ids, const COleDateTime& from,
        const COleDateTime& to, bool related);

private:
    using IsWanted = std::function<bool(const Zadeve::CCourse& course)>;

    // Reads courses into the list; the filter is the SQL that follows "FROM Course". A course that isWanted rejects,
    // given its classes on the list's date, only narrows the list's period.
    void ReadCourses(const QString& filter, const ZnSqLite::CSqlValues& values, Zadeve::CCourses& courses,
        const IsWanted& isWanted);
    static void AddCourseToList(Zadeve::CCourse* course, Zadeve::CCourses& courses, const IsWanted& isWanted);

    // Restricts the filter to the courses of others that the user may see. False when the user may see none.
    static bool AppendUserCourseFilter(const Zadeve::CUserNoQObject& user, QString& filter);
    // These read further courses into the list, as far as the filter allows.
    void AddCoursesOfStudent(const QString& filter, int studentID, Zadeve::CCourses& courses);
    void AddCoursesOfStudents(const QString& filter, const Zadeve::CCourse& course, Zadeve::CCourses& courses);
    void AddCoursesOfKwotelClass(const QString& filter, const QString& abbreviation, Zadeve::CCourses& courses);
    void AddCoursesOfClass(const QString& filter, int classID, Zadeve::CCourses& courses);

    // The next two narrow the list's period to the time in which their answer stays the same. This one finds the
    // abbreviation of the student's grade-book class, if there is one.
    std::optional<QString> FindKwotelClassOfStudent(int studentID, Zadeve::CCourses& courses);
    // Finds the ids of the course items that list the student by name.
    QSet<int> FindCourseItemsOfStudent(int studentID, Zadeve::CCourses& courses);

    void MergeCourses(Zadeve::CUserData& userData, const Zadeve::CCourses& found, Zadeve::CCoursesForUser& courses);
    void MergeStudentCourses(Zadeve::CUserData& userData, const Zadeve::CCourses& found,
        Zadeve::CCoursesForUser& courses);
    // Sets which hours of the course the student follows on the date.
    void SelectHours(Zadeve::CCourseForUser& course, int studentID, const COleDateTime& date);

    void SelectCourseIDs(const QString& filter, QList<int>& ids, const COleDateTime& from, const COleDateTime& to,
        bool related);
};
