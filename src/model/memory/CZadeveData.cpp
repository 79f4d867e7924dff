#include "model/memory/CZadeveData.h"

#include "model/absence/CAbsentTypes.h"
#include "model/backend/CBackendFactory.h"
#include "model/backend/CCourseScheduleBackend.h"
#include "model/backend/CCurrentWeekBackend.h"
#include "model/backend/CKwotelClassBackend.h"
#include "model/backend/CWeekCountBackend.h"
#include "model/config/CCourseViewConfiguration.h"
#include "model/config/CDayConfiguration.h"
#include "model/config/CGlobalPlanningAssistentConfiguration.h"
#include "model/config/CWeekConfiguration.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseHour.h"
#include "model/info/CDefaultInfo.h"
#include "model/info/CInfoCategory.h"
#include "model/memory/AgendaThread.h"
#include "model/people/CClass.h"
#include "model/people/CKwotelClass.h"
#include "model/people/CRoom.h"
#include "model/people/CStudent.h"
#include "model/people/CSubject.h"
#include "model/people/CTeacher.h"

namespace Zadeve {

namespace {

CZadeveData* current = nullptr;

// Returns the cached object, or loads and caches it.
template<class T, class Load> T* FindOrLoad(CObjectCache<T>& cache, int id, Load load)
{
    Q_ASSERT(MayUseAgenda());
    if (id == NoID)
        return nullptr;
    if (T* held = cache.Find(id))
        return held;
    std::unique_ptr<T> loaded = load();
    return loaded ? cache.Add(id, std::move(loaded)) : nullptr;
}

template<class T> const T* FindValidOn(const QList<T>& rows, const COleDateTime& date)
{
    const auto found = std::find_if(rows.cbegin(), rows.cend(), [&date](const T& row) { return row.Contains(date); });
    return found == rows.cend() ? nullptr : &*found;
}

// The hour that is valid on the date, or else the one that was added last; null without any.
CWeekTimeHour* FindVersionOn(const QList<CWeekTimeHour*>& versions, const COleDateTime& date)
{
    const auto found = std::find_if(versions.cbegin(), versions.cend(),
        [&date](const CWeekTimeHour* version) { return version->Contains(date); });
    return found != versions.cend() ? *found : versions.isEmpty() ? nullptr : versions.last();
}

// Narrows the period to the time around the date in which the other range holds, or in which it doesn't. True when it
// holds on the date.
bool NarrowAround(CValidItemDate& period, const CValidItemDate& other, const COleDateTime& date)
{
    const bool holds = other.Contains(date);
    if (holds)
        period.RestrictTo(other);
    else
        period.ExcludeRange(other, date);
    return holds;
}

template<class T> T* MakeOnce(std::unique_ptr<T>& held)
{
    if (!held) {
        held = std::make_unique<T>();
        KeepForProgram(held.get());
    }
    return held.get();
}

} // namespace

CZadeveData::CZadeveData() = default;

CZadeveData::~CZadeveData()
{
    if (current == this)
        current = nullptr;
}

CZadeveData* CZadeveData::GetCurrent()
{
    return current;
}
void CZadeveData::SetCurrent(CZadeveData* data)
{
    current = data;
}

void CZadeveData::ResetAll()
{
    m_classes.Clear();
    m_students.Clear();
    ClearCaches();
}

void CZadeveData::ClearCaches()
{
    Q_ASSERT(MayUseAgenda());
    m_hasInfoCategories = false;
    m_hasDefaultInfos = false;
    m_infoCategories.Clear();
    m_defaultInfos.Clear();
    m_rooms.Clear();
    m_subjects.Clear();
    m_teachers.Clear();
    m_weekTimes.clear();
    m_weekTimeHours.Clear();
    m_weekTimeDays.Clear();
    m_kwotelClassesByYear.clear();
    m_kwotelClasses.Clear();
    m_coursesBySchedule.clear();
    m_courses.Clear();
    m_courseHours.Clear();
    m_currentWeeks.clear();
    m_weekCounts.clear();
}

CRoom* CZadeveData::GetRoom(int id)
{
    return FindOrLoad(m_rooms, id, [&] { return LoadRoom(id); });
}

CSubject* CZadeveData::GetSubject(int id)
{
    return FindOrLoad(m_subjects, id, [&] { return LoadSubject(id); });
}

CTeacher* CZadeveData::GetTeacher(int id)
{
    return FindOrLoad(m_teachers, id, [&] { return LoadTeacher(id); });
}

CClass* CZadeveData::GetClass(int id)
{
    return FindOrLoad(m_classes, id, [&] { return LoadClass(id); });
}

CStudent* CZadeveData::GetStudent(int id)
{
    return FindOrLoad(m_students, id, [&] { return LoadStudent(id); });
}

CWeekTimeDay* CZadeveData::GetWeekTimeDay(int id)
{
    return FindOrLoad(m_weekTimeDays, id, [&] { return LoadWeekTimeDay(id); });
}

CKwotelClass* CZadeveData::GetKwotelClass(int id)
{
    return FindOrLoad(m_kwotelClasses, id, [&] { return LoadKwotelClass(id); });
}

CInfoCategory* CZadeveData::GetInfoCategory(int id)
{
    return FindOrLoad(m_infoCategories, id, [&] { return LoadInfoCategory(id); });
}

CCourseHour* CZadeveData::GetCourseHour(int id)
{
    return FindOrLoad(m_courseHours, id, [&] { return CreateCourseScheduleBackend()->LoadCourseHour(id); });
}

CCourse* CZadeveData::GetCourse(int id, const COleDateTime& date)
{
    Q_ASSERT(MayUseAgenda());
    if (id == NoID)
        return nullptr;
    CCourse* const held = m_courses.Find(id);
    return held ? held : LoadCourse(id, date);
}

CCourse* CZadeveData::GetCourseBySchedule(std::int64_t scheduleID, const COleDateTime& date) const
{
    Q_ASSERT(MayUseAgenda());
    for (CCourse* course : m_coursesBySchedule.value(scheduleID)) {
        if (course->Contains(date))
            return course;
    }
    return nullptr;
}

bool CZadeveData::HasAbsent()
{
    const CAbsentTypes* types = GetAbsentTypes();
    return types && types->GetCount() > 0;
}

void CZadeveData::EnsureInfoCategories()
{
    if (!m_hasInfoCategories)
        LoadInfoCategories();
    m_hasInfoCategories = true;
}

void CZadeveData::EnsureDefaultInfos()
{
    if (!m_hasDefaultInfos)
        LoadDefaultInfos();
    m_hasDefaultInfos = true;
}

CGlobalPlanningAssistentConfiguration* CZadeveData::GetGlobalPlanningAssistentConfiguration()
{
    return MakeOnce(m_globalPlanningAssistentConfiguration);
}

CRecentInfosConfiguration* CZadeveData::GetRecentInfosConfiguration()
{
    return MakeOnce(m_recentInfosConfiguration);
}
CWeekConfiguration* CZadeveData::GetWeekConfiguration()
{
    return MakeOnce(m_weekConfiguration);
}
CCourseViewConfiguration* CZadeveData::GetCourseViewConfiguration()
{
    return MakeOnce(m_courseViewConfiguration);
}
CDayConfiguration* CZadeveData::GetDayConfiguration()
{
    return MakeOnce(m_dayConfiguration);
}

std::unique_ptr<CRoom> CZadeveData::LoadRoom(int)
{
    return nullptr;
}
std::unique_ptr<CSubject> CZadeveData::LoadSubject(int)
{
    return nullptr;
}
std::unique_ptr<CTeacher> CZadeveData::LoadTeacher(int)
{
    return nullptr;
}
std::unique_ptr<CClass> CZadeveData::LoadClass(int)
{
    return nullptr;
}
std::unique_ptr<CStudent> CZadeveData::LoadStudent(int)
{
    return nullptr;
}
std::unique_ptr<CWeekTimeDay> CZadeveData::LoadWeekTimeDay(int)
{
    return nullptr;
}
std::unique_ptr<CWeekTimeHour> CZadeveData::LoadWeekTimeHour(int, int)
{
    return nullptr;
}
std::unique_ptr<CKwotelClass> CZadeveData::LoadKwotelClass(int)
{
    return nullptr;
}
std::unique_ptr<CInfoCategory> CZadeveData::LoadInfoCategory(int)
{
    return nullptr;
}
CCourse* CZadeveData::LoadCourse(int, const COleDateTime&)
{
    return nullptr;
}
void CZadeveData::LoadInfoCategories() {}
void CZadeveData::LoadDefaultInfos() {}

CCourse* FindCourse(int id)
{
    return current ? current->GetCourse(id, current->GetCurrentDate()) : nullptr;
}
CStudent* FindStudent(int id)
{
    return current ? current->GetStudent(id) : nullptr;
}
CKwotelClass* FindKwotelClass(int id)
{
    return current ? current->GetKwotelClass(id) : nullptr;
}

CAbsentType* FindAbsentType(int id)
{
    const CAbsentTypes* types = current ? current->GetAbsentTypes() : nullptr;
    return types ? types->Find(id) : nullptr;
}

CWeekTimeHour* CZadeveData::GetWeekTimeHour(int weekTime, int weekHour, const COleDateTime& date)
{
    if (weekTime == 0)
        weekTime = NoID;
    if (CWeekTimeHour* held = FindWeekTimeHour(weekTime, weekHour, date))
        return held;
    std::unique_ptr<CWeekTimeHour> loaded = LoadWeekTimeHour(weekTime, weekHour);
    return loaded ? AddWeekTimeHour(std::move(loaded)) : nullptr;
}

CWeekTimeHour* CZadeveData::FindWeekTimeHour(int weekTime, int weekHour, const COleDateTime& date) const
{
    const auto found = weekTime != NoID
                           ? m_weekTimes.find(weekTime)
                           : std::find_if(m_weekTimes.begin(), m_weekTimes.end(),
                               [&date](const auto& entry) { return entry.second.validity.Contains(date); });
    return found == m_weekTimes.end() ? nullptr : FindVersionOn(found->second.byWeekHour.value(weekHour), date);
}

void CZadeveData::RestrictToWeekTime(CValidItemDate& period, int weekTime, int weekHour, const COleDateTime& date) const
{
    if (weekTime == 0)
        weekTime = NoID;
    for (const auto& [id, hours] : m_weekTimes) {
        const bool isGrid = weekTime == NoID ? NarrowAround(period, hours.validity, date) : weekTime == id;
        if (!isGrid)
            continue;
        for (const CWeekTimeHour* hour : hours.byWeekHour.value(weekHour))
            NarrowAround(period, *hour, date);
        return;
    }
}

const QList<CKwotelClass*>& CZadeveData::GetKwotelClassesOfYear(int schoolYear)
{
    const auto found = m_kwotelClassesByYear.constFind(schoolYear);
    if (found != m_kwotelClassesByYear.constEnd())
        return *found;
    QList<CKwotelClass*>& classes = m_kwotelClassesByYear[schoolYear];
    CreateKwotelClassBackend()->LoadKwotelClassesOfYear(schoolYear, classes, m_kwotelClasses);
    return classes;
}

int CZadeveData::GetWeekCount(const COleDateTime& date)
{
    const COleDateTime monday = AddDays(date, 1 - date.GetDate().dayOfWeek());
    if (const CWeekCount* held = FindValidOn(m_weekCounts, monday))
        return held->weekCount;
    CWeekCount read;
    if (CreateWeekCountBackend()->FindWeekCount(monday, read))
        m_weekCounts.append(read);
    return read.weekCount;
}

CCurrentWeek CZadeveData::GetCurrentWeek(const COleDateTime& date)
{
    if (const CCurrentWeek* held = FindValidOn(m_currentWeeks, date))
        return *held;
    CCurrentWeek read;
    if (CreateCurrentWeekBackend()->FindCurrentWeek(date, read))
        m_currentWeeks.append(read);
    return read;
}

CCourse* CZadeveData::FindCourseOn(int id, const COleDateTime& date) const
{
    CCourse* const held = m_courses.Find(id);
    return held && held->IsValidOn(date) ? held : nullptr;
}

CCourse* CZadeveData::AddCourse(std::unique_ptr<CCourse> course, const COleDateTime& date)
{
    Q_ASSERT(MayUseAgenda());
    const int id = course->id;
    if (CCourse* held = FindCourseOn(id, date))
        return held;
    CCourse* const added = m_courses.Add(id, std::move(course));
    if (added->scheduleID != NoScheduleID)
        m_coursesBySchedule[added->scheduleID].append(added);
    return added;
}

CCourseHour* CZadeveData::AddCourseHour(std::unique_ptr<CCourseHour> hour)
{
    Q_ASSERT(MayUseAgenda());
    const int id = hour->id;
    return m_courseHours.Add(id, std::move(hour));
}

QList<CCourse*> CZadeveData::FindVersions(int id) const
{
    QList<CCourse*> versions;
    for (int i = 0; i < m_courses.GetSize(); ++i) {
        if (m_courses.At(i)->id == id)
            versions.append(m_courses.At(i));
    }
    return versions;
}

CWeekTimeHour* CZadeveData::AddWeekTimeHour(std::unique_ptr<CWeekTimeHour> hour)
{
    const CWeekTimeDay* day = hour->weekTimeDay.Get();
    if (!day)
        return nullptr;
    const auto [entry, isNew] = m_weekTimes.try_emplace(day->weekTime.GetID());
    if (isNew)
        entry->second.validity = *day;
    const int id = hour->id;
    CWeekTimeHour* const added = m_weekTimeHours.Add(id, std::move(hour));
    entry->second.byWeekHour[added->weekHour].append(added);
    return added;
}

void CZadeveData::LinkWeekTimeHours()
{
    for (const auto& weekTime : m_weekTimes) {
        for (const QList<CWeekTimeHour*>& versions : weekTime.second.byWeekHour) {
            for (CWeekTimeHour* hour : versions) {
                if (hour->weekHour < 0)
                    continue;
                QList<CWeekTimeHour*>& hours = hour->weekTimeDay.Get()->hours;
                while (hours.size() <= hour->GetHour())
                    hours.append(nullptr);
                hours[hour->GetHour()] = hour;
            }
        }
    }
}

} // namespace Zadeve
