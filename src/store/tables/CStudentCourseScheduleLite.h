#pragma once

#include "model/backend/CStudentCourseScheduleBackend.h"
#include "store/rows/CUploadedTableLite.h"

class CStudentCourseScheduleLite
    : public Zadeve::CStudentCourseScheduleBackend,
      public CUploadedTableLite<Zadeve::CStudentCourseSchedule, TableNumber::StudentCourseSchedule>
{
public:
    using CUploadedTableLite::CUploadedTableLite;

    [[nodiscard]] bool WriteRow(const Zadeve::CStudentCourseSchedule& row) override
    {
        return CUploadedTableLite::WriteRow(row);
    }
    [[nodiscard]] bool CloseCourse(const COleDateTime& date, const Zadeve::CCourseOrID& course) override;
    [[nodiscard]] bool CloseCourseHours(const COleDateTime& date, const Zadeve::CCourseOrID& course) override;
    [[nodiscard]] bool CloseCourseHour(const COleDateTime& date, const Zadeve::CCourseOrID& course,
        const Zadeve::CCourseHourOrID& hour) override;
    [[nodiscard]] bool CloseLaterRows(const COleDateTime& date, const Zadeve::CCourseOrID& course,
        const Zadeve::CCourseHourOrID& hour) override;
    void LoadForHourOnDate(const COleDateTime& date, const Zadeve::CCourseOrID& course,
        const Zadeve::CCourseHourOrID& hour, Rows& rows) override;
    void LoadForCourse(const Zadeve::CCourseOrID& course) override;
    int FetchStudent(Zadeve::CStudentCourseSchedule& row) override;

    // Runs the query, which must select the table's columns in their order, and keeps the last row of each student.
    void RunAndCollect(const QString& sql, Rows& rows);
    // These tell whether the hour has a row that is valid on the date, for any student or for the given one.
    bool HasRowForHour(const COleDateTime& date, const Zadeve::CCourseOrID& course,
        const Zadeve::CCourseHourOrID& hour);
    bool HasRowForStudent(const COleDateTime& date, const Zadeve::CCourseOrID& course,
        const Zadeve::CCourseHourOrID& hour, int studentID);
    // Like LoadForCourse, these select rows for FetchStudent.
    void SelectForCourseHour(const Zadeve::CCourseOrID& course, const Zadeve::CCourseHourOrID& hour);
    void SelectForCourseHourOrCourse(const Zadeve::CCourseOrID& course, const Zadeve::CCourseHourOrID& hour);
    void SelectForStudent(const Zadeve::CCourseOrID& course, int studentID);

private:
    // Both work on the course's rows that also meet the condition, which begins with " AND" or is empty.
    void SelectOfCourse(const Zadeve::CCourseOrID& course, const QString& condition);
    // Ends, on the day before the date, the rows that are valid on the date or begin later.
    [[nodiscard]] bool Close(const COleDateTime& date, const Zadeve::CCourseOrID& course, const QString& condition);
};
