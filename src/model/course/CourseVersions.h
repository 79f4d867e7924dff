#pragma once

#include "base/time/COleDateTime.h"

// A course has one object for each period in which its classes stay the same, and the school may continue it under a
// new id with the same ScheduleID. Used on the GUI thread.
namespace Zadeve {

class CCourse;

// The object of the course for that date, whichever period was read last; outside the
// course's validity, the one for the nearest day. Null for an unknown id.
CCourse* GetCourseVersion(int id, const COleDateTime& date);

// Both functions also return true for two null courses.
bool HaveSameID(const CCourse* a, const CCourse* b);
bool HaveSameIDOrSchedule(const CCourse* a, const CCourse* b);

} // namespace Zadeve
