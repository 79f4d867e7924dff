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
    // A position of the grid has several hours when its times changed.
    QHash<int, QList<CWeekTimeHour*>> byWeekHour;
    CValidItemDate validity;
};

// The in-memory store: the one object that holds the agenda's data while the program runs. It owns every entity that
// was ever added, until it is cleared. The program derives from it, says who is signed in and what is shown, and fills
// the caches when it loads a user's data. Courses, course hours, students and the week cycle are read on demand.
//
// Used on the GUI thread. A loading thread may fill it while the user data are not ready.
class CZadeveData
{
public:
    CZadeveData();
    virtual ~CZadeveData();
    CZadeveData(const CZadeveData&) = delete;
    CZadeveData& operator=(const CZadeveData&) = delete;

    // The current store isn't owned, and is null until the program sets it.
    static CZadeveData* GetCurrent();
    static void SetCurrent(CZadeveData* data);

    // The program answers the following.

    virtual CAbsentTypes* GetAbsentTypes() = 0;
    // The infos of the agenda that is shown.
    virtual CInfos* GetInfos() = 0;
    virtual void SaveInfos() = 0;
    virtual int GetSchoolOptions() = 0;
    virtual CLogin* GetLogin() = 0;
    virtual CShowedUser* GetShowedUser() = 0;
    // The data of the agenda that is shown, which may be the signed-in user's own.
    virtual CUserData* GetCurrentUserData() = 0;
    // The date that the screens asked for last, at 00:00.
    virtual COleDateTime GetCurrentDate() = 0;
    // Schedules a download of the student's agenda, for later or for the class agenda of a course. False when that
    // isn't allowed.
    virtual bool DownloadStudent(CStudent* student, int course = NoID) = 0;

    // Drops the students and classes, and then calls ClearCaches.
    virtual void ResetAll();
    // Drops all entities except students and classes.
    virtual void ClearCaches();

    // These lookups return null for an id that is neither in memory nor found by the loader below.

    CRoom* GetRoom(int id);
    CSubject* GetSubject(int id);
    CTeacher* GetTeacher(int id);
    CClass* GetClass(int id);
    CStudent* GetStudent(int id);
    CWeekTimeDay* GetWeekTimeDay(int id);
    CKwotelClass* GetKwotelClass(int id);
    CInfoCategory* GetInfoCategory(int id);
    CCourseHour* GetCourseHour(int id);
    // Returns the course that was added last under that id, whatever its validity. The date is only used to read a
    // course that is missing.
    CCourse* GetCourse(int id, const COleDateTime& date);
    // The version of a course that is valid on the date.
    CCourse* GetCourseBySchedule(std::int64_t scheduleID, const COleDateTime& date) const;
    // A weekTime of 0 or NoID means the first grid that is valid on the date.
    CWeekTimeHour* GetWeekTimeHour(int weekTime, int weekHour, const COleDateTime& date);
    // Narrows the period to the time around the date in which GetWeekTimeHour gives the same hour.
    void RestrictToWeekTime(CValidItemDate& period, int weekTime, int weekHour, const COleDateTime& date) const;
    const QList<CKwotelClass*>& GetKwotelClassesOfYear(int schoolYear);

    // These two describe the school's week cycle. Without a row for the date, the cycle has one week, numbered 0.
    int GetWeekCount(const COleDateTime& date);
    CCurrentWeek GetCurrentWeek(const COleDateTime& date);

    bool HasAbsent();

    // The following functions add to the caches and search them, without loading anything.

    // The newest object with that id, if the course takes place on the date; else null.
    CCourse* FindCourseOn(int id, const COleDateTime& date) const;
    // Adds a course that already has its classes. When FindCourseOn finds one, that is returned and the new course is
    // dropped.
    CCourse* AddCourse(std::unique_ptr<CCourse> course, const COleDateTime& date);
    // All objects that the store has for the course id, replaced objects included.
    QList<CCourse*> FindVersions(int id) const;
    CCourseHour* AddCourseHour(std::unique_ptr<CCourseHour> hour);
    // An hour whose day isn't known is dropped; the result is null then.
    CWeekTimeHour* AddWeekTimeHour(std::unique_ptr<CWeekTimeHour> hour);
    // Fills each week-grid day's list of hours. Call it after all hours were added.
    void LinkWeekTimeHours();

    CObjectCache<CRoom>& GetRooms() { return m_rooms; }
    CObjectCache<CSubject>& GetSubjects() { return m_subjects; }
    CObjectCache<CTeacher>& GetTeachers() { return m_teachers; }
    CObjectCache<CClass>& GetClasses() { return m_classes; }
    // Whoever reads a student looks here first, so that there is only one object for each student.
    CObjectCache<CStudent>& GetStudents() { return m_students; }
    CObjectCache<CWeekTimeDay>& GetWeekTimeDays() { return m_weekTimeDays; }
    // The categories are in the order in which lists show them.
    CObjectCache<CInfoCategory>& GetInfoCategories() { return m_infoCategories; }
    CObjectCache<CDefaultInfo, CGuid>& GetDefaultInfos() { return m_defaultInfos; }

    // Each calls its loader below, unless that already happened since the last ClearCaches.
    void EnsureInfoCategories();
    void EnsureDefaultInfos();

    // The user's choices for the views. Each object is created with its defaults on first use.
    CGlobalPlanningAssistentConfiguration* GetGlobalPlanningAssistentConfiguration();
    CRecentInfosConfiguration* GetRecentInfosConfiguration();
    CWeekConfiguration* GetWeekConfiguration();
    CCourseViewConfiguration* GetCourseViewConfiguration();
    CDayConfiguration* GetDayConfiguration();

    // Copies the info into every hour and writes the copies at once. What is for teachers goes beside a lesson.
    void CopyInfoToTargets(CInfo* info, const QList<CHour*>& targets);

protected:
    // The lookups call these loaders for what a cache lacks, and cache the result. The default implementations find
    // nothing, which suits the caches that the program fills completely.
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
    // The lesson hours of each week grid, sorted by the grid's id.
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

// These look an id up in the current store. They return null when there is no store.
CCourse* FindCourse(int id);
CStudent* FindStudent(int id);
CKwotelClass* FindKwotelClass(int id);
CAbsentType* FindAbsentType(int id);

} // namespace Zadeve
