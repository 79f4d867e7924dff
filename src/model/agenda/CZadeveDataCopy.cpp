#include "model/memory/CZadeveData.h"

#include "model/agenda/CHour.h"
#include "model/backend/CBackendFactory.h"
#include "model/backend/CInfoBackend.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseHour.h"
#include "model/course/CourseVersions.h"
#include "model/info/CInfo.h"

namespace Zadeve {

namespace {

// An info finds its course by the ScheduleID, which not every course has.
const CCourse* FindCourseOf(const CInfo& info)
{
    if (const CCourse* course = info.GetCourse())
        return course;
    const CCourseHour* const courseHour = info.GetCourseHour();
    return courseHour ? courseHour->GetCourse() : info.GetRow().target.GetCourse();
}

} // namespace

void CZadeveData::CopyInfoToTargets(CInfo* info, const QList<CHour*>& targets)
{
    const CCourse* const course = FindCourseOf(*info);
    QList<CInfo*> copies;
    for (CHour* target : targets) {
        CInfo* const copy = target->AddInfo(info->GetCategory());
        copy->SetText(info->GetText());
        if (HaveSameIDOrSchedule(course, target->GetCourse()))
            copy->CopyTargetsFrom(info);
        copies.append(copy);
    }
    // A copy that isn't written stays marked as modified, so the next save tries again.
    static_cast<void>(CreateInfoBackend()->SaveInfos(copies, CInfoBackend::Saving::Everything));
}

} // namespace Zadeve
