#pragma once

#include "sample-school/school/Viewer.h"

namespace Attendance {

// The registrations of the last two weeks' lessons: for a teacher those of all students
// in the own lessons, for a student the own ones.
Rows Of(const Viewer& viewer, const SchoolTables& school);

} // namespace Attendance
