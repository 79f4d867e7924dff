#include "model/agenda/CDay.h"

#include "model/agenda/CHour.h"
#include "model/backend/CAbsentRegistrationBackend.h"
#include "model/backend/CBackendFactory.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseHour.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoCategory.h"
#include "model/store/CZadeveData.h"

namespace Zadeve {

namespace {

bool IsAtTimeOf(CHour& hour, const CInfo& info)
{
    return hour.GetStart() == info.GetStart() && hour.GetEnd() == info.GetEnd();
}

bool IsSameCourse(const CCourse* a, const CCourse* b) { return a && b ? a->id == b->id : a == b; }

} // namespace

CDay::CDay(CUserData& userData, const CCourseDay* courseDay, const COleDateTime& date)
    : m_date(StartOfDay(date)), m_userData(userData)
{
    if (courseDay)
        m_hours.Fill(*courseDay, this);
}

CHour* CDay::AddCustomHour()
{
    auto* const hour = new CHour(this);
    m_hours.Add(hour);
    return hour;
}

void CDay::StartHourChanged(CHour* hour) { m_hours.Reposition(hour); }

template<class IsWanted> CHour* CDay::FindHour(IsWanted isWanted) const
{
    for (CHour* hour : m_hours.GetHours()) {
        if (isWanted(*hour))
            return hour;
    }
    return nullptr;
}

void CDay::PlaceInfo(CInfo* info)
{
    if (info->IsActivity()) {
        if (!m_activities.contains(info))
            m_activities.append(info);
        // A copy: an activity can add hours.
        const QVector<CHour*> hours = m_hours.GetHours();
        for (CHour* hour : hours)
            ApplyActivity(hour, info);
        if (!info->IsAddressedToShownUser())
            return;
    }
    if (info->GetRow().courseHour.IsNone())
        PlaceOutsideLessons(info);
    else
        PlaceInLesson(info);
}

CHour* CDay::FindLesson(const CInfo& info) const
{
    const CInfoRow& row = info.GetRow();
    return FindHour([&](CHour& hour) {
        if (hour.GetCourseHourRef().IsNone())
            return false;
        const bool isSameSchedule = row.scheduleID != NoScheduleID && row.scheduleID == hour.GetScheduleID();
        return hour.GetCourseHourRef() == row.courseHour || (isSameSchedule && IsAtTimeOf(hour, info));
    });
}

void CDay::PlaceInLesson(CInfo* info)
{
    if (CHour* lesson = FindLesson(*info)) {
        lesson->InsertInfo(info);
        return;
    }
    auto* const hour = new CHour(info, this);
    m_hours.Add(hour);
    ApplyActivities(hour);
}

CHour* CDay::FindHourOfCourse(const CInfo& info, const CCourse* course) const
{
    return FindHour([&](CHour& hour) {
        if (!hour.GetCourseHourRef().IsNone() || !IsAtTimeOf(hour, info) || hour.GetColor() != info.GetColor())
            return false;
        const bool isFree = hour.GetInfos().isEmpty() && !hour.GetCourse();
        return isFree || IsSameCourse(hour.GetCourse(), course);
    });
}

CHour* CDay::FindFreeHour(const CInfo& info) const
{
    return FindHour([&](CHour& hour) {
        const bool isFree = hour.GetCourseHourRef().IsNone() && !hour.GetCourse();
        return isFree && IsAtTimeOf(hour, info) && hour.GetColor() == info.GetColor();
    });
}

void CDay::PlaceOutsideLessons(CInfo* info)
{
    const CUserNoQObject& target = info->GetRow().target;
    CCourse* const course = target.IsCourse() ? target.GetCourse() : nullptr;
    CHour* hour = target.IsCourse() ? FindHourOfCourse(*info, course) : FindFreeHour(*info);
    if (hour) {
        if (course && !hour->GetCourse())
            hour->ShowCourse(course);
        hour->SetHasError(false);
        hour->InsertInfo(info);
        return;
    }
    hour = new CHour(course, {}, this);
    hour->InsertInfo(info);
    m_hours.Add(hour);
}

void CDay::ApplyActivities(CHour* hour)
{
    for (CInfo* activity : qAsConst(m_activities))
        ApplyActivity(hour, activity);
}

void CDay::ApplyActivity(CHour* hour, CInfo* activity)
{
    if (!activity->CoversHour(hour))
        return;
    if (!activity->IsAddressedToShownUser()) {
        if (!(activity->GetCategory()->options & CInfoCategory::MarksHours)) {
            hour->InsertInfo(activity);
            return;
        }
        if (!hour->IsMarkedAsError())
            AddReplacement(*hour);
    }
    hour->SetHasError(true);
}

void CDay::AddReplacement(const CHour& lesson)
{
    CCourseHour* const courseHour = lesson.GetCourseHour();
    const CWeekTimeHour* slot = courseHour ? courseHour->GetWeekTimeHour() : nullptr;
    if (!slot)
        return;
    auto free = std::make_unique<CCourseHour>(*slot);
    auto hour = std::make_unique<CHour>(CCourseHourOrID(free.get()), this);
    ApplyActivities(hour.get());
    if (hour->IsMarkedAsError())
        return;
    CZadeveData::GetCurrent()->AddCourseHour(std::move(free));
    m_hours.Add(hour.release());
}

void CDay::AddAbsenceHours(const CUserNoQObject& user)
{
    const QList<CRegistrationTime> times = CreateAbsentRegistrationBackend()->LoadRegistrationTimes(user, m_date, AddDays(m_date, 1));
    for (const CRegistrationTime& registration : times) {
        const COleDateTime& time = registration.time;
        const bool isFound = FindHour([&](CHour& hour) {
            if (hour.GetStart() == hour.GetEnd())
                return hour.GetStart() == time;
            const CCourse* course = hour.GetCourse();
            return hour.GetStart() <= time && time < hour.GetEnd() && course && course->id == registration.course;
        });
        CCourse* const course = isFound ? nullptr : CCourseOrID(registration.course).Get();
        if (course && course->IsValidOn(time))
            m_hours.Add(new CHour(course, time, this));
    }
}

} // namespace Zadeve
