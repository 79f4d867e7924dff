#include "model/memory/CZadeveData.h"

#include "model/agenda/CHour.h"
#include "model/backend/CBackendFactory.h"
#include "model/backend/CInfoBackend.h"
#include "model/course/CourseVersions.h"
#include "model/info/CInfo.h"

namespace Zadeve {

void CZadeveData::CopyInfoToTargets(CInfo* info, const QList<CHour*>& targets)
{
    const CCourse* const course = info->ResolveCourse();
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
