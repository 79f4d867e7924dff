#pragma once

#include "base/time/COleDateTime.h"

#include <QList>

#include <memory>

namespace Zadeve {

class CAbsentRegistration;
class CAbsentRegistrationModel;
class CStudent;
struct CCourseTable;
struct CUserNoQObject;

// A time at which attendance was registered, and the id of its course.
struct CRegistrationTime
{
    COleDateTime time;
    int course;
};

// Reads and writes the attendance that the signed-in teacher registered. Rows are found by the course's ScheduleID, or
// by its id when it has none. A period excludes its end, but one whose bounds are equal means exactly that moment.
class CAbsentRegistrationBackend
{
public:
    virtual ~CAbsentRegistrationBackend() = default;

    [[nodiscard]] virtual bool WriteRow(CAbsentRegistration& registration) = 0;
    // Reads the student's registration in the period; null when there is none.
    virtual std::unique_ptr<CAbsentRegistration> LoadOne(const CCourseTable& course, const COleDateTime& from,
        const COleDateTime& to, CStudent* student) = 0;
    virtual void LoadList(CAbsentRegistrationModel& model, const CCourseTable& course, const COleDateTime& from,
        const COleDateTime& to) = 0;
    // The times at which the user registered attendance in the courses that the user teaches.
    virtual QList<CRegistrationTime> LoadRegistrationTimes(const CUserNoQObject& user, const COleDateTime& from,
        const COleDateTime& to) = 0;
};

} // namespace Zadeve
