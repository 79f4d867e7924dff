#include "model/agenda/CUserData.h"

#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/backend/CAdvancedCourseBackend.h"
#include "model/backend/CAdvancedScheduleBackend.h"
#include "model/backend/CBackendFactory.h"
#include "model/backend/CCourseColorBackend.h"
#include "model/backend/CInfoBackend.h"
#include "model/backend/CUserStudentBackend.h"
#include "model/course/CCourseColor.h"
#include "model/course/CCourseDays.h"
#include "model/course/CCoursesForUser.h"
#include "model/info/CInfo.h"
#include "model/info/CInfos.h"
#include "model/memory/AgendaThread.h"
#include "model/memory/CAgendaHost.h"
#include "model/memory/CZadeveData.h"
#include "model/memory/SchoolCalendar.h"
#include "model/people/CShowedUser.h"

namespace Zadeve {

CUserData::CUserData(CLogin* login) : m_showedUser(std::make_unique<CShowedUser>(login)), m_infos(new CInfos(this))
{
    KeepForProgram(m_showedUser.get());
    KeepForProgram(m_infos.get());
    // An info that reaches into two periods is found in both.
    m_infos->SetMergeMode(true);
}

CUserData::~CUserData() = default;

const CUserNoQObject& CUserData::GetLoginUser() const
{
    return m_showedUser->GetLoginUser();
}

void CUserData::Clear(bool keepWindow)
{
    Q_ASSERT(MayUseAgenda());
    m_days.clear();
    m_loadedCourses.clear();
    m_infos->Clear();
    m_firstLoaded = {};
    m_lastLoaded = {};
    m_courseDays.clear();
    m_coursesForUser.clear();
    m_courseForUserCache.Clear();
    m_courseColors.Clear();
    m_linkedStudents.reset();
    if (!keepWindow)
        m_window.StartDayAfterEnd();
}

CDay* CUserData::GetDay(const COleDateTime& date)
{
    Q_ASSERT(MayUseAgenda());
    const auto found = m_days.find(date.GetDate());
    if (found != m_days.end()) {
        // The user can have moved an info to this day or away from it. No day is asked for while its hours are edited.
        CDay& day = *found->second;
        day.RemoveMovedInfos(CDay::HourEditor::IsClosed);
        AddInfosToDay(day);
        return &day;
    }
    const COleDateTime midnight = StartOfDay(date);
    CEntityPtr<CDay> day(new CDay(*this, GetCourseDay(midnight), midnight));
    KeepForProgram(day.get());
    AddInfosToDay(*day);
    if (m_showedUser->IsTeacher() && MayRegisterAbsences())
        day->AddAbsenceHours(*m_showedUser);
    return m_days.emplace(date.GetDate(), std::move(day)).first->second.get();
}

void CUserData::PlaceMovedInfos()
{
    // A day that is asked for again takes its infos in and lets the others go.
    for (const auto& entry : m_days)
        GetDay(entry.second->GetDate());
}

bool CUserData::HasUnstoredChoices() const
{
    return std::any_of(m_days.cbegin(), m_days.cend(), [](const auto& entry) {
        const QVector<CHour*>& hours = entry.second->GetHours()->GetHours();
        return std::any_of(hours.cbegin(), hours.cend(), [](const CHour* hour) { return hour->HasUnstoredChoice(); });
    });
}

CCoursesForUser* CUserData::FindCoursesForUser(const COleDateTime& date) const
{
    for (const auto& courses : m_coursesForUser) {
        if (courses->Contains(date))
            return courses.get();
    }
    return nullptr;
}

CCoursesForUser* CUserData::GetCoursesForUser(const COleDateTime& date)
{
    Q_ASSERT(MayUseAgenda());
    if (CCoursesForUser* found = FindCoursesForUser(date))
        return found;
    CCoursesForUser* const courses = new CCoursesForUser(*m_showedUser, date);
    m_coursesForUser.emplace_back(courses);
    KeepForProgram(courses);
    if (m_showedUser->IsTeacher())
        CreateAdvancedCourseBackend()->LoadTeacherCourses(*this, *courses);
    else if (m_showedUser->IsStudent())
        CreateAdvancedCourseBackend()->LoadStudentCourses(*this, *courses);
    return courses;
}

const CCourseDay* CUserData::GetCourseDay(const COleDateTime& date)
{
    const auto found =
        std::find_if(m_courseDays.begin(), m_courseDays.end(), [&](const auto& days) { return days->Contains(date); });
    const CCourseDays& days = found == m_courseDays.end() ? MakeCourseDays(date) : **found;
    return days.GetDay(WeekdayIndex(date));
}

CCourseDays& CUserData::MakeCourseDays(const COleDateTime& date)
{
    CCoursesForUser& courses = *GetCoursesForUser(date);
    LoadInfosOfCourses(courses);
    auto days = std::make_unique<CCourseDays>(date, courses);
    CreateAdvancedScheduleBackend()->LoadSchedule(courses, date, *days);
    days->FillGaps();
    m_courseDays.push_back(std::move(days));
    return *m_courseDays.back();
}

void CUserData::AddInfosToDay(CDay& day)
{
    const COleDateTime& from = day.GetDate();
    const auto place = [&day](CInfo* info) {
        if (!info->IsDeleted() && info->IsVisibleForUser())
            day.PlaceInfo(info);
    };
    for (CInfo* info : m_infos->GetSeveralDayInfos()) {
        if (info->GetStart() < from && from <= info->GetEnd())
            place(info);
    }
    const auto end = m_infos->UpperBound(EndOfDay(from));
    for (auto group = m_infos->LowerBound(from); group != end;) {
        // Of infos with equal keys the newest comes first here, but an hour puts it last while the user writes.
        const auto next = m_infos->GetEntries().upper_bound(group->first);
        for (auto entry = next; entry != group;)
            place((--entry)->second);
        group = next;
    }
}

CCourseColor* CUserData::GetCourseColor(const CCourse& course)
{
    if (CCourseColor* found = m_courseColors.Find(course.id))
        return found;
    auto color = std::make_unique<CCourseColor>();
    color->RawRow().course = course.id;
    color->RawRow().user = *m_showedUser;
    CreateCourseColorBackend()->LoadCourseColor(course, *color, *m_showedUser);
    return m_courseColors.Add(course.id, std::move(color));
}

const QList<CStudent*>& CUserData::GetLinkedStudents()
{
    if (!m_linkedStudents) {
        m_linkedStudents.emplace();
        CreateUserStudentBackend()->LoadStudentsOfUser(*m_linkedStudents, GetLoginUser());
    }
    return *m_linkedStudents;
}

bool CUserData::MayRegisterAbsences() const
{
    CZadeveData* data = CZadeveData::GetCurrent();
    return data && data->HasAbsent();
}

CMoreInfoProvider::Answer CUserData::ReadMore()
{
    constexpr int wanted = 10;
    const QDate today = QDate::currentDate();
    const QDate limit(today.month() <= 7 ? today.year() : today.year() + 1, 7, 31);
    if (m_lastLoaded.isNull() || limit <= m_lastLoaded)
        return Answer::Nothing;
    const int before = m_infos->GetCount();
    LoadInfoRange(m_lastLoaded.addDays(1), limit, false, wanted);
    const int added = m_infos->GetCount() - before;
    if (added <= 0)
        return Answer::Nothing;
    return added < wanted ? Answer::Last : Answer::MaybeMore;
}

void CUserData::LoadInfoRange(const QDate& from, const QDate& to, bool reload, int maxNew)
{
    const int before = m_infos->GetCount();
    QDate date = from;
    while (!date.isNull() && (to.isNull() || date <= to)) {
        LoadInfosAt(StartOfDay(date), reload);
        if (m_infos->GetCount() - before >= maxNew)
            return;
        const QDate periodEnd = GetCoursesForUser(StartOfDay(date))->GetValidTo().GetDate();
        date = periodEnd.isNull() ? QDate() : std::max(periodEnd, date).addDays(1);
    }
}

void CUserData::LoadInfosAt(const COleDateTime& date, bool reload)
{
    CCoursesForUser* const courses = reload ? FindCoursesForUser(date) : GetCoursesForUser(date);
    if (courses && reload && m_loadedCourses.count(courses))
        ReadInfos(*courses);
    else if (courses)
        LoadInfosOfCourses(*courses);
}

void CUserData::LoadInfosOfCourses(CCoursesForUser& courses)
{
    if (!m_loadedCourses.insert(&courses).second)
        return;
    ReadInfos(courses);
    ExtendLoadedRange(courses);
}

void CUserData::ReadInfos(CCoursesForUser& courses)
{
    Q_ASSERT(MayUseAgenda());
    CreateInfoBackend()->Load(courses, *m_infos, *m_showedUser);
}

void CUserData::ExtendLoadedRange(const CValidItemDate& period)
{
    const QDate from = period.GetValidFrom().GetDate();
    const QDate to = period.GetValidTo().GetDate();
    if (from.isNull())
        return;
    // The gap between what was read and the period, when they don't touch.
    QDate gapFrom;
    QDate gapTo;
    if (m_firstLoaded.isNull()) {
        m_firstLoaded = from;
        m_lastLoaded = to;
    } else if (from < m_firstLoaded) {
        gapFrom = to.isNull() ? QDate() : to.addDays(1);
        gapTo = std::exchange(m_firstLoaded, from).addDays(-1);
    } else if (!m_lastLoaded.isNull() && (to.isNull() || to > m_lastLoaded)) {
        gapFrom = std::exchange(m_lastLoaded, to).addDays(1);
        gapTo = from.addDays(-1);
    }
    LoadInfoRange(gapFrom, gapTo, false);
}

void CUserData::ReloadDay(const COleDateTime& date)
{
    ReloadDays(date.GetDate(), date.GetDate());
}

void CUserData::ReloadDays(const QDate& from, const QDate& to)
{
    m_infos->BeginReload();
    LoadInfoRange(from, to, true);
    UpdateMissingInfos(m_infos->EndReload(),
        {GetCoursesForUser(StartOfDay(from))->GetValidFrom(), GetCoursesForUser(StartOfDay(to))->GetValidTo()});
    // Whole periods were read, and an info may have come from any other day or gone to one.
    for (const auto& [date, day] : m_days) {
        day->RemoveMovedInfos(CDay::HourEditor::MayBeOpen);
        AddInfosToDay(*day);
    }
}

void CUserData::UpdateMissingInfos(const QList<CInfo*>& missing, const CValidItemDate& period)
{
    const std::unique_ptr<CInfoBackend> backend = CreateInfoBackend();
    for (CInfo* info : missing) {
        std::unique_ptr<CInfo> stored = backend->LoadOne(info->GetRow().globalID, *m_showedUser);
        if (!stored)
            continue;
        // Within the period the queries bring all that the user may see. They say nothing of other dates, so an info
        // there stays as withdrawn as it was.
        const bool isInPeriod = period.Contains(stored->GetStart()) && period.Contains(stored->GetEnd());
        stored->SetWithdrawn(!stored->IsDeleted() && (isInPeriod || info->IsWithdrawn()));
        m_infos->Insert(std::move(stored));
    }
}

bool CUserData::HasDataFor(const COleDateTime& date)
{
    if (m_window.Contains(date))
        return true;
    const CValidItemDate range = CAgendaHost::GetCurrent()->GetReadRange(*m_showedUser, date);
    if (!range.IsEmpty())
        m_window.ExtendWith(range);
    return m_window.Contains(date);
}

} // namespace Zadeve
