#pragma once

#include "model/backend/CStudentCourseScheduleBackend.h"
#include "store/rows/CUploadedTableLite.h"

class CStudentCourseScheduleLite : public Zadeve::CStudentCourseScheduleBackend,
                                   public CUploadedTableLite<Zadeve::CStudentCourseSchedule, TableNumber::StudentCourseSchedule>
{
public:
    using CUploadedTableLite::CUploadedTableLite;

    [[nodiscard]] bool WriteRow(const Zadeve::CStudentCourseSchedule& row) override { return CUploadedTableLite::WriteRow(row); }
    [[nodiscard]] bool CloseCourse(const COleDateTime& date, const Zadeve::CCourseOrID& course) override;
    [[nodiscard]] bool CloseCourseHours(const COleDateTime& date, const Zadeve::CCourseOrID& course) override;
    [[nodiscard]] bool CloseCourseHour(const COleDateTime& date, const Zadeve::CCourseOrID& course, const Zadeve::CCourseHourOrID& hour) override;
    [[nodiscard]] bool CloseLaterRows(const COleDateTime& date, const Zadeve::CCourseOrID& course, const Zadeve::CCourseHourOrID& hour) override;
    void LoadForHourOnDate(const COleDateTime& date, const Zadeve::CCourseOrID& course, const Zadeve::CCourseHourOrID& hour, Rows& rows) override;
    void LoadForCourse(const Zadeve::CCourseOrID& course) override;
    int FetchStudent(Zadeve::CStudentCourseSchedule& row) override;

    // The query selects the table's columns in their order. Of a student's rows the last one stays.
    void RunAndCollect(const QString& sql, Rows& rows);
    // Whether rows of the hour are valid on the date; of one student or anybody.
    bool HasRowForHour(const COleDateTime& date, const Zadeve::CCourseOrID& course, const Zadeve::CCourseHourOrID& hour);
    bool HasRowForStudent(const COleDateTime& date, const Zadeve::CCourseOrID& course, const Zadeve::CCourseHourOrID& hour, int studentID);
    // Further selections for FetchStudent.
    void SelectForCourseHour(const Zadeve::CCourseOrID& course, const Zadeve::CCourseHourOrID& hour);
    void SelectForCourseHourOrCourse(const Zadeve::CCourseOrID& course, const Zadeve::CCourseHourOrID& hour);
    void SelectForStudent(const Zadeve::CCourseOrID& course, int studentID);

private:
    // Both take the rows of the course that a further condition names; it may be empty.
    void SelectOfCourse(const Zadeve::CCourseOrID& course, const QString& condition);
    // Ends those that run on the date or begin later.
    [[nodiscard]] bool Close(const COleDateTime& date, const Zadeve::CCourseOrID& course, const QString& condition);
};
