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

// A lesson at which attendance was registered.
struct CRegistrationTime
{
    COleDateTime time;
    int course;
};

// The registrations of the signed-in teacher. They are found by the course's
// ScheduleID, or by the course when it has none. From equal to to means that moment,
// else to isn't included.
class CAbsentRegistrationBackend
{
public:
    virtual ~CAbsentRegistrationBackend() = default;

    [[nodiscard]] virtual bool WriteRow(CAbsentRegistration& registration) = 0;
    // The student's registration, or null.
    virtual std::unique_ptr<CAbsentRegistration> LoadOne(const CCourseTable& course, const COleDateTime& from, const COleDateTime& to, CStudent* student) = 0;
    virtual void LoadList(CAbsentRegistrationModel& model, const CCourseTable& course, const COleDateTime& from, const COleDateTime& to) = 0;
    // Those that the user made for his own courses.
    virtual QList<CRegistrationTime> LoadRegistrationTimes(const CUserNoQObject& user, const COleDateTime& from, const COleDateTime& to) = 0;
};

} // namespace Zadeve
