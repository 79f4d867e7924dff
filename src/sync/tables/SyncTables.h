#pragma once

#include "model/base/TableNumber.h"

// The synchronised tables, in the order in which a run asks for them: what others refer
// to comes first.
constexpr TableNumber SyncTableOrder[] = {
    TableNumber::Student,
    TableNumber::StudentClass,
    TableNumber::Class,
    TableNumber::Course,
    TableNumber::CourseItem,
    TableNumber::CourseRoom,
    TableNumber::CourseSchedule,
    TableNumber::InfoCategory,
    TableNumber::Options,
    TableNumber::KwotelClass,
    TableNumber::Room,
    TableNumber::Subject,
    TableNumber::Teacher,
    TableNumber::WeekTime,
    TableNumber::WeekTimeDay,
    TableNumber::WeekTimeHour,
    TableNumber::InfoLink,
    TableNumber::Files,
    TableNumber::StudentCourse,
    TableNumber::StudentCourseSchedule,
    TableNumber::UserStudent,
    TableNumber::DefaultInfo,
    TableNumber::Info,
    TableNumber::InfoColor,
    TableNumber::CourseColor,
    TableNumber::AbsentRegistration,
    TableNumber::AbsentType,
    TableNumber::WeekCount,
    TableNumber::CurrentWeek,
};
