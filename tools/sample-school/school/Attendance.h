#pragma once

#include "sample-school/school/Viewer.h"

namespace Attendance {

// Returns the attendance of the last two weeks. A teacher gets that of all students in the teacher's lessons; a student
// gets only the student's own.
Rows Of(const Viewer& viewer, const SchoolTables& school);

} // namespace Attendance
