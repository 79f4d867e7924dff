#include "model/memory/CZadeveData.h"

#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/backend/CBackendFactory.h"
#include "model/backend/CInfoBackend.h"
#include "model/course/CCourse.h"
#include "model/course/CourseVersions.h"
#include "model/info/CInfo.h"

namespace Zadeve {

namespace {

template<class IsWanted> bool IsForAny(CInfo& info, IsWanted isWanted)
{
    if (!info.HasSeveralTargets())
        return isWanted(info.GetRow().target);
    const std::vector<CInfoLink>& links = *info.GetLinks();
    return std::any_of(links.begin(), links.end(),
        [&](const CInfoLink& link) { return link.IsLive() && isWanted(link.target); });
}

bool IsForTeachers(CInfo& info)
{
    return IsForAny(info, [](const CUserNoQObject& target) { return target.IsTeacher(); });
}

bool IsForStudentOf(CHour& lesson, CInfo& info)
{
    const CCourse* const course = lesson.GetCourse();
    const QDate date = lesson.GetStart().GetDate();
    return course && IsForAny(info, [&](const CUserNoQObject& target) {
        return target.IsStudent() && course->HasStudentOn(target.id, date);
    });
}

// Adds an info at the lesson's time, for which the day finds or makes an extra hour.
CInfo* AddInfoBeside(CHour& lesson, CInfoCategory* category)
{
    CHour hour(lesson.GetDay());
    hour.SetEnd(lesson.GetEnd());
    hour.SetStart(lesson.GetStart());
    CInfo* const info = hour.AddInfo(category);
    lesson.GetDay()->PlaceInfo(info);
    return info;
}

} // namespace

void CZadeveData::CopyInfoToTargets(CInfo* info, const QList<CHour*>& targets)
{
    const CCourse* const course = info->ResolveCourse();
    QList<CInfo*> copies;
    for (CHour* target : targets) {
        // A meeting stands beside a lesson: within it, what a colleague adds to the meeting would go to the class.
        const bool isBeside = !course && target->GetCourse() && IsForTeachers(*info);
        CInfo* const copy =
            isBeside ? AddInfoBeside(*target, info->GetCategory()) : target->AddInfo(info->GetCategory());
        copy->SetResource(info->GetResource());
        copy->SetText(info->GetText());
        if (isBeside || HaveSameIDOrSchedule(course, target->GetCourse()) || IsForStudentOf(*target, *info))
            copy->CopyTargetsFrom(info);
        copies.append(copy);
    }
    // A copy that isn't written stays marked as modified, so the next save tries again.
    static_cast<void>(CreateInfoBackend()->SaveInfos(copies, CInfoBackend::Saving::Everything));
}

} // namespace Zadeve
