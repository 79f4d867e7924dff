#include "model/agenda/CDay.h"

#include "model/agenda/CHour.h"
#include "model/agenda/CUserData.h"
#include "model/backend/CAbsentRegistrationBackend.h"
#include "model/backend/CBackendFactory.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseHour.h"
#include "model/course/CourseVersions.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoCategory.h"
#include "model/memory/CZadeveData.h"

#include <algorithm>

namespace Zadeve {

namespace {

bool IsAtTimeOf(CHour& hour, const CInfo& info)
{
    return hour.GetStart() == info.GetStart() && hour.GetEnd() == info.GetEnd();
}

bool IsLessonOf(CHour& hour, const CInfo& info)
{
    if (hour.GetCourseHourRef().IsNone())
        return false;
    const CInfoRow& row = info.GetRow();
    const bool isSameSchedule = row.scheduleID != NoScheduleID && row.scheduleID == hour.GetScheduleID();
    return hour.GetCourseHourRef() == row.courseHour || (isSameSchedule && IsAtTimeOf(hour, info));
}

bool HasCourseOf(CHour& hour, const CInfo& info)
{
    const CInfoRow& row = info.GetRow();
    const CCourse* const course = hour.GetCourse();
    if (!course)
        return !row.target.IsCourse() || !row.target.GetCourse();
    return row.target.IsCourse() ? row.target.id == course->id : row.scheduleID == course->scheduleID;
}

// A lesson shows all that was registered during it, another hour only what stands at its start.
bool ShowsRegistration(CHour& hour, const CCourse* course, const COleDateTime& time)
{
    if (!course || !HaveSameIDOrSchedule(hour.GetCourse(), course))
        return false;
    const bool isDuringLesson = hour.GetStart() <= time && time < hour.GetAttendanceEnd();
    return hour.GetStart() == time || (isDuringLesson && !hour.IsCourseWithoutHour());
}

// An activity that the user doesn't take part in may also just show in the lessons that it covers.
bool CancelsLesson(CInfo& activity, CHour& lesson)
{
    return activity.CoversHour(&lesson)
           && (activity.IsAddressedToShownUser() || (activity.GetCategory()->options & CInfoCategory::MarksHours));
}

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

void CDay::StartHourChanged(CHour* hour)
{
    m_hours.Reposition(hour);
}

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
        // The list is copied because an activity can add hours.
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

bool CDay::IsOnThisDay(const CInfo& info) const
{
    const bool reachesIntoDay = info.GetStart() < m_date && m_date <= info.GetEnd();
    return reachesIntoDay || info.GetStart().GetDate() == m_date.GetDate();
}

bool CDay::MayStayIn(CHour& hour, CInfo& info, HourEditor editor) const
{
    // The hour editor can still be open on it.
    if (info.IsModified())
        return true;
    if (!info.IsVisibleForUser())
        return false;
    if (info.IsActivity() && !info.IsAddressedToShownUser())
        return info.CoversHour(&hour);
    if (!info.GetRow().courseHour.IsNone())
        return IsOnThisDay(info) && IsLessonOf(hour, info);
    // An hour that the user moves to another day takes its infos along.
    const bool isHere = editor == HourEditor::MayBeOpen || IsOnThisDay(info);
    return isHere && hour.GetCourseHourRef().IsNone() && IsAtTimeOf(hour, info) && HasCourseOf(hour, info);
}

void CDay::RemoveMovedInfos(HourEditor editor)
{
    const auto hasLeft = [this](const CInfo* activity) { return !IsOnThisDay(*activity); };
    m_activities.erase(std::remove_if(m_activities.begin(), m_activities.end(), hasLeft), m_activities.end());
    for (CHour* hour : m_hours.GetHours()) {
        // The list is copied because the loop removes infos from the hour.
        const QList<CInfo*> infos = hour->GetInfos();
        for (CInfo* info : infos) {
            if (!MayStayIn(*hour, *info, editor))
                hour->RemoveInfo(info);
        }
        const auto cancels = [hour](CInfo* activity) { return CancelsLesson(*activity, *hour); };
        if (std::none_of(m_activities.cbegin(), m_activities.cend(), cancels))
            hour->SetHasError(false);
    }
}

CHour* CDay::FindHourHolding(CInfo* info) const
{
    return FindHour([info](CHour& hour) { return hour.GetInfos().contains(info); });
}

void CDay::PlaceInLesson(CInfo* info)
{
    if (FindHourHolding(info))
        return;
    if (CHour* lesson = FindHour([info](CHour& hour) { return IsLessonOf(hour, *info); })) {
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
        return isFree || HaveSameID(hour.GetCourse(), course);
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
    CCourse* const course = target.IsCourse() ? GetCourseVersion(target.id, m_date) : nullptr;
    CHour* hour = FindHourHolding(info);
    if (!hour)
        hour = target.IsCourse() ? FindHourOfCourse(*info, course) : FindFreeHour(*info);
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
    if (!CancelsLesson(*activity, *hour)) {
        hour->InsertInfo(activity);
        return;
    }
    if (!activity->IsAddressedToShownUser() && !hour->IsMarkedAsError())
        AddReplacement(*hour);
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
    const QList<CRegistrationTime> times =
        CreateAbsentRegistrationBackend()->LoadRegistrationTimes(user, m_date, AddDays(m_date, 1));
    for (const CRegistrationTime& registration : times) {
        CCourse* const course = GetCourseVersion(registration.course, m_date);
        bool isFound = false;
        for (CHour* hour : m_hours.GetHours()) {
            if (!ShowsRegistration(*hour, course, registration.time))
                continue;
            hour->SetHasRegistrations();
            isFound = true;
        }
        if (!isFound && course && course->IsValidOn(registration.time))
            m_hours.Add(new CHour(course, registration.time, this));
    }
}

bool CDay::IsAttendanceTimeTaken(CHour& hour, const COleDateTime& time)
{
    const auto hasTime = [&](CHour& other) {
        return &other != &hour && other.HasAttendanceAt(time)
               && HaveSameIDOrSchedule(other.GetCourse(), hour.GetCourse());
    };
    const auto isLessonWithTime = [&](CHour& other) { return !other.IsCourseWithoutHour() && hasTime(other); };
    // An hour that spans several days appears in each of them, so on another day only the lessons count.
    const bool isOtherDay = time.IsValid() && time.GetDate() != m_date.GetDate();
    return FindHour(hasTime) || (isOtherDay && m_userData.GetDay(time)->FindHour(isLessonWithTime));
}

} // namespace Zadeve
