#include "model/course/CourseVersions.h"

#include "model/backend/CAdvancedCourseBackend.h"
#include "model/backend/CBackendFactory.h"
#include "model/course/CCourse.h"
#include "model/memory/CZadeveData.h"

namespace Zadeve {

CCourse* GetCourseVersion(int id, const COleDateTime& date)
{
    for (CCourse* version : CZadeveData::GetCurrent()->FindVersions(id)) {
        if (version->Contains(date))
            return version;
    }
    return CreateAdvancedCourseBackend()->GetCourse(id, date);
}

bool HaveSameID(const CCourse* a, const CCourse* b)
{
    return a && b ? a->id == b->id : a == b;
}

bool HaveSameIDOrSchedule(const CCourse* a, const CCourse* b)
{
    return HaveSameID(a, b) || (a && b && a->scheduleID != NoScheduleID && a->scheduleID == b->scheduleID);
}

} // namespace Zadeve
