#pragma once

#include "model/base/TableRows.h"

namespace Zadeve {

// Reads and writes which students were chosen for a course or its hours. Rows are never deleted: they are ended, or
// given an end before their start, so that the change can be uploaded. An hour without an id stands for the whole
// course.
class CStudentCourseScheduleBackend
{
public:
    using Rows = QHash<int, CStudentCourseSchedule>;

    virtual ~CStudentCourseScheduleBackend() = default;

    [[nodiscard]] virtual bool WriteRow(const CStudentCourseSchedule& row) = 0;

    // Ends, on the day before the date, all rows of the course that are valid on the date or begin later.
    [[nodiscard]] virtual bool CloseCourse(const COleDateTime& date, const CCourseOrID& course) = 0;
    // Like CloseCourse, but only for the rows of all single hours, or of the one given hour.
    [[nodiscard]] virtual bool CloseCourseHours(const COleDateTime& date, const CCourseOrID& course) = 0;
    [[nodiscard]] virtual bool CloseCourseHour(const COleDateTime& date, const CCourseOrID& course,
        const CCourseHourOrID& hour) = 0;
    // Like CloseCourseHour, but only for the rows that begin after the date.
    [[nodiscard]] virtual bool CloseLaterRows(const COleDateTime& date, const CCourseOrID& course,
        const CCourseHourOrID& hour) = 0;

    // Reads the hour's rows that are valid on the date, by student id. Of a student's rows the last one read is kept.
    virtual void LoadForHourOnDate(const COleDateTime& date, const CCourseOrID& course, const CCourseHourOrID& hour,
        Rows& rows) = 0;

    // Selects the course's rows. FetchStudent then reads them one by one and returns 0 as long as it read a row.
    virtual void LoadForCourse(const CCourseOrID& course) = 0;
    virtual int FetchStudent(CStudentCourseSchedule& row) = 0;
};

} // namespace Zadeve
