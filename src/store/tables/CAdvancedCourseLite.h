#pragma once

#include "model/backend/CAdvancedCourseBackend.h"
#include "store/rows/CLiteAccessor.h"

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
    // What follows "FROM Course" in a query, with its values.
    struct CFilter
    {
        QString sql;
        ZnSqLite::CSqlValues values;
    };

    void ReadCourses(const CFilter& filter, Zadeve::CCourses& courses);
    void AddCourseToList(std::unique_ptr<Zadeve::CCourse> course, Zadeve::CCourses& courses);
    // What the signed-in user may see of somebody else's courses; none when false.
    static bool AppendUserCourseFilter(const Zadeve::CUserNoQObject& user, QString& filter);
    void AddCoursesOfStudent(const QString& filter, int studentID, Zadeve::CCourses& courses);
    void AddCoursesOfStudents(const QString& filter, Zadeve::CCourse& course, Zadeve::CCourses& courses);
    void AddCoursesOfKwotelClass(const QString& filter, const QString& abbreviation, Zadeve::CCourses& courses);
    void AddCoursesOfClass(const QString& filter, int classID, Zadeve::CCourses& courses);
    void MergeCourses(Zadeve::CUserData& userData, const Zadeve::CCourses& found, Zadeve::CCoursesForUser& courses);
    void MergeStudentCourses(Zadeve::CUserData& userData, const Zadeve::CCourses& found, Zadeve::CCoursesForUser& courses);
    void SelectCourseIDs(const QString& filter, QList<int>& ids, const COleDateTime& from, const COleDateTime& to, bool related);
};
