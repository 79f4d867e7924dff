#pragma once

#include "model/base/CObjectCache.h"
#include "model/base/TableRows.h"

#include <map>

namespace Zadeve {

class CAbsentTypes;
class CCourseViewConfiguration;
class CDayConfiguration;
class CDefaultInfo;
class CGlobalPlanningAssistentConfiguration;
class CHour;
class CInfo;
class CInfos;
class CLogin;
class CRecentInfosConfiguration;
class CShowedUser;
class CUserData;
class CWeekConfiguration;

// The lesson hours of one version of the week grid.
struct CWeekTimeHours
{
    QHash<int, CWeekTimeHour*> byWeekHour;
    CValidItemDate validity;
};

// The agenda's data in memory, one for the program. It owns every entity that it ever
// saw until it is cleared. The program derives from it, says who is signed in and what
// is shown, and fills the caches when it loads a user's data; courses, course hours,
// students and the week cycle come in when they are asked for.
//
// GUI thread. A loading thread may fill it before the user's data are ready.
class CZadeveData
{
public:
    CZadeveData();
    virtual ~CZadeveData();
    CZadeveData(const CZadeveData&) = delete;
    CZadeveData& operator=(const CZadeveData&) = delete;

    // Null before the program set one. Not owned.
    static CZadeveData* GetCurrent();
    static void SetCurrent(CZadeveData* data);

    // What the program knows.

    virtual CAbsentTypes* GetAbsentTypes() = 0;
    // Of the agenda that is shown.
    virtual CInfos* GetInfos() = 0;
    virtual void SaveInfos() = 0;
    virtual int GetSchoolOptions() = 0;
    virtual CLogin* GetLogin() = 0;
    virtual CShowedUser* GetShowedUser() = 0;
    // The signed-in user's own when his agenda is shown, else the shown user's.
    virtual CUserData* GetCurrentUserData() = 0;
    // The date that the screens asked for last, at 00:00.
    virtual COleDateTime GetCurrentDate() = 0;
    // Starts a download of the student's agenda later on; false when that isn't allowed.
    virtual bool DownloadStudent(CStudent* student) = 0;

    // Drops everything: students and classes, then the caches.
    virtual void ResetAll();
    // Students and classes stay.
    virtual void ClearCaches();

    // Lookups. Null for an id that is neither here nor in the local store.

    CRoom* GetRoom(int id);
    CSubject* GetSubject(int id);
    CTeacher* GetTeacher(int id);
    CClass* GetClass(int id);
    CStudent* GetStudent(int id);
    CWeekTimeDay* GetWeekTimeDay(int id);
    CKwotelClass* GetKwotelClass(int id);
    CInfoCategory* GetInfoCategory(int id);
    CCourseHour* GetCourseHour(int id);
    // The course that came in last under that id, whatever the date; the date only
    // tells for when a missing one is read.
    CCourse* GetCourse(int id, const COleDateTime& date);
    // The version of a course that is valid on the date.
    CCourse* GetCourseBySchedule(std::int64_t scheduleID, const COleDateTime& date) const;
    // A weekTime of 0 or NoID means the first grid that is valid on the date.
    CWeekTimeHour* GetWeekTimeHour(int weekTime, int weekHour, const COleDateTime& date);
    const QList<CKwotelClass*>& GetKwotelClassesOfYear(int schoolYear);

    // The school's week cycle. Without a row for the date: one week, number 0.
    int GetWeekCount(const COleDateTime& date);
    CCurrentWeek GetCurrentWeek(const COleDateTime& date);

    bool HasAbsent();

    // What came in.

    // The course that the store already has for the id and that takes place on the date.
    CCourse* FindCourseOn(int id, const COleDateTime& date) const;
    // Takes a complete course, its course classes included. Gives back the one that
    // FindCourseOn finds, and drops the new one, when there is such a course.
    CCourse* AddCourse(std::unique_ptr<CCourse> course, const COleDateTime& date);
    // All objects of one course, replaced ones too.
    QList<CCourse*> FindVersions(int id) const;
    CCourseHour* AddCourseHour(std::unique_ptr<CCourseHour> hour);
    // An hour whose day isn't known is dropped; the result is null then.
    CWeekTimeHour* AddWeekTimeHour(std::unique_ptr<CWeekTimeHour> hour);
    // Fills the days' lists of hours, when all are read.
    void LinkWeekTimeHours();

    CObjectCache<CRoom>& GetRooms() { return m_rooms; }
    CObjectCache<CSubject>& GetSubjects() { return m_subjects; }
    CObjectCache<CTeacher>& GetTeachers() { return m_teachers; }
    CObjectCache<CClass>& GetClasses() { return m_classes; }
    // Every student that is read passes through here, by Merge: one object a student.
    CObjectCache<CStudent>& GetStudents() { return m_students; }
    CObjectCache<CWeekTimeDay>& GetWeekTimeDays() { return m_weekTimeDays; }
    // In the order of the category lists.
    CObjectCache<CInfoCategory>& GetInfoCategories() { return m_infoCategories; }
    CObjectCache<CDefaultInfo, CGuid>& GetDefaultInfos() { return m_defaultInfos; }

    // Calls the loader below when that hasn't happened since the last ClearCaches.
    void EnsureInfoCategories();
    void EnsureDefaultInfos();

    // The user's choices, made with their defaults on first use.
    CGlobalPlanningAssistentConfiguration* GetGlobalPlanningAssistentConfiguration();
    CRecentInfosConfiguration* GetRecentInfosConfiguration();
    CWeekConfiguration* GetWeekConfiguration();
    CCourseViewConfiguration* GetCourseViewConfiguration();
    CDayConfiguration* GetDayConfiguration();

    // Copies the info into every hour and writes the copies at once.
    void CopyInfoToTargets(CInfo* info, const QList<CHour*>& targets);

protected:
    // Asked for what a cache lacks. What they return is cached; the store's own find
    // nothing, because the program fills those caches whole.
    virtual std::unique_ptr<CRoom> LoadRoom(int id);
    virtual std::unique_ptr<CSubject> LoadSubject(int id);
    virtual std::unique_ptr<CTeacher> LoadTeacher(int id);
    virtual std::unique_ptr<CClass> LoadClass(int id);
    virtual std::unique_ptr<CStudent> LoadStudent(int id);
    virtual std::unique_ptr<CWeekTimeDay> LoadWeekTimeDay(int id);
    virtual std::unique_ptr<CWeekTimeHour> LoadWeekTimeHour(int weekTime, int weekHour);
    virtual std::unique_ptr<CKwotelClass> LoadKwotelClass(int id);
    virtual std::unique_ptr<CInfoCategory> LoadInfoCategory(int id);
    // Reads the course and gives it to AddCourse.
    virtual CCourse* LoadCourse(int id, const COleDateTime& date);
    virtual void LoadInfoCategories();
    virtual void LoadDefaultInfos();

private:
    CWeekTimeHour* FindWeekTimeHour(int weekTime, int weekHour, const COleDateTime& date) const;

    CObjectCache<CRoom> m_rooms;
    CObjectCache<CSubject> m_subjects;
    CObjectCache<CTeacher> m_teachers;
    CObjectCache<CClass> m_classes;
    CObjectCache<CStudent> m_students;
    CObjectCache<CCourse> m_courses;
    QHash<std::int64_t, QList<CCourse*>> m_coursesBySchedule;
    CObjectCache<CCourseHour> m_courseHours;
    CObjectCache<CWeekTimeDay> m_weekTimeDays;
    CObjectCache<CWeekTimeHour> m_weekTimeHours;
    // By the id of the week time, in its order.
    std::map<int, CWeekTimeHours> m_weekTimes;
    CObjectCache<CKwotelClass> m_kwotelClasses;
    QHash<int, QList<CKwotelClass*>> m_kwotelClassesByYear;
    CObjectCache<CInfoCategory> m_infoCategories;
    CObjectCache<CDefaultInfo, CGuid> m_defaultInfos;
    QList<CCurrentWeek> m_currentWeeks;
    QList<CWeekCount> m_weekCounts;
    bool m_hasInfoCategories = false;
    bool m_hasDefaultInfos = false;

    std::unique_ptr<CGlobalPlanningAssistentConfiguration> m_globalPlanningAssistentConfiguration;
    std::unique_ptr<CRecentInfosConfiguration> m_recentInfosConfiguration;
    std::unique_ptr<CWeekConfiguration> m_weekConfiguration;
    std::unique_ptr<CCourseViewConfiguration> m_courseViewConfiguration;
    std::unique_ptr<CDayConfiguration> m_dayConfiguration;
};

// The same lookups in the current store; null without one.
CCourse* FindCourse(int id);
CStudent* FindStudent(int id);
CKwotelClass* FindKwotelClass(int id);
CAbsentType* FindAbsentType(int id);

} // namespace Zadeve
