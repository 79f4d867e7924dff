#pragma once

#include "model/base/TableRows.h"

namespace Zadeve {

// Rows never go: they are ended, or made empty (their end before their start), so that
// the web service hears of it. An hour without id means the rows of the whole course.
class CStudentCourseScheduleBackend
{
public:
    using Rows = QHash<int, CStudentCourseSchedule>;

    virtual ~CStudentCourseScheduleBackend() = default;

    [[nodiscard]] virtual bool WriteRow(const CStudentCourseSchedule& row) = 0;

    // End the rows that run on the date or begin later, at the day before it.
    [[nodiscard]] virtual bool CloseCourse(const COleDateTime& date, const CCourseOrID& course) = 0;
    // Only those of single hours.
    [[nodiscard]] virtual bool CloseCourseHours(const COleDateTime& date, const CCourseOrID& course) = 0;
    [[nodiscard]] virtual bool CloseCourseHour(const COleDateTime& date, const CCourseOrID& course, const CCourseHourOrID& hour) = 0;
    // Only those that begin after the date.
    [[nodiscard]] virtual bool CloseLaterRows(const COleDateTime& date, const CCourseOrID& course, const CCourseHourOrID& hour) = 0;

    // The rows of the hour that run on the date, by student; the last one read wins.
    virtual void LoadForHourOnDate(const COleDateTime& date, const CCourseOrID& course, const CCourseHourOrID& hour, Rows& rows) = 0;

    // Selects the course's rows; FetchStudent then reads one after the other and is 0
    // as long as it read one.
    virtual void LoadForCourse(const CCourseOrID& course) = 0;
    virtual int FetchStudent(CStudentCourseSchedule& row) = 0;
};

} // namespace Zadeve
