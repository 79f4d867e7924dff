#pragma once

#include "model/agenda/CMoreInfoProvider.h"
#include "model/base/CObjectCache.h"
#include "model/base/TableRows.h"
#include "model/course/CCourseColorProvider.h"
#include "model/course/CCourseForUser.h"

#include <map>
#include <set>

namespace Zadeve {

class CCourseColor;
class CCourseDay;
class CCourseDays;
class CCoursesForUser;
class CDay;
class CInfo;
class CInfos;
class CLogin;
class CShowedUser;

// One user's agenda: the courses, the weekly timetable, and the days and infos loaded so far. Everything is created
// when a screen first asks for it and kept until Clear. It owns all that it hands out, except courses and students,
// which belong to the in-memory store. Used on the GUI thread, or by a loading thread while the user data are not
// ready.
class CUserData : public CMoreInfoProvider, public CCourseColorProvider
{
public:
    // The login isn't owned.
    explicit CUserData(CLogin* login);
    ~CUserData() override;
    CUserData(const CUserData&) = delete;
    CUserData& operator=(const CUserData&) = delete;

    CShowedUser* GetShowedUser() const { return m_showedUser.get(); }
    const CUserNoQObject& GetLoginUser() const;
    CInfos* GetInfos() const { return m_infos.get(); }

    // Drops everything, unsaved changes included, so save first. Without keepWindow it also forgets which dates were
    // downloaded.
    void Clear(bool keepWindow);

    CDay* GetDay(const COleDateTime& date);
    // Puts the infos that the user wrote or moved on all their days. Call it when they are saved and no hour is being
    // edited.
    void PlaceMovedInfos();
    // True when an hour of the days shown so far has a choice of the user that would go with the object.
    bool HasUnstoredChoices() const;
    CCoursesForUser* GetCoursesForUser(const COleDateTime& date);
    // Null for a weekday without lessons.
    const CCourseDay* GetCourseDay(const COleDateTime& date);
    // The backend that reads the user's courses fills this cache.
    CCourseForUserCache& GetCourseForUserCache() { return m_courseForUserCache; }
    CCourseColor* GetCourseColor(const CCourse& course) override;
    const CObjectCache<CCourseColor>& GetCourseColors() const { return m_courseColors; }
    // The students whom the signed-in user follows, for a user who is neither teacher nor student.
    const QList<CStudent*>& GetLinkedStudents();
    bool MayRegisterAbsences() const;

    // Infos are always read for the whole period in which a course list is valid, and the dates that were read form one
    // range without gaps. ReadMore extends that range towards the end of the school year.

    Answer ReadMore() override;
    // Reads period after period until maxNew infos came in. With a null end it goes on as long as periods follow.
    void LoadInfoRange(const QDate& from, const QDate& to, bool reload, int maxNew = NoLimit);
    // Reads the infos of the date's period, once. With reload it reads them again, but skips a period whose courses
    // were never asked for.
    void LoadInfosAt(const COleDateTime& date, bool reload);
    // Both read the infos again after a download and update the days that show them.
    void ReloadDay(const COleDateTime& date);
    void ReloadDays(const QDate& from, const QDate& to);

    // True when the date was downloaded, or is being downloaded.
    bool HasDataFor(const COleDateTime& date);
    void ExtendWindowTo(const COleDateTime& date) { m_window.ExtendTo(date); }

private:
    static constexpr int NoLimit = 0x7fffffff;

    CCoursesForUser* FindCoursesForUser(const COleDateTime& date) const;
    CCourseDays& MakeCourseDays(const COleDateTime& date);
    void AddInfosToDay(CDay& day);
    void ReadInfos(CCoursesForUser& courses);
    void LoadInfosOfCourses(CCoursesForUser& courses);
    void ExtendLoadedRange(const CValidItemDate& period);
    // Brings up to date the infos that the queries for the period didn't find again: somebody has deleted or moved
    // them, or they are for others now.
    void UpdateMissingInfos(const QList<CInfo*>& missing, const CValidItemDate& period);

    std::unique_ptr<CShowedUser> m_showedUser;
    std::vector<CEntityPtr<CCoursesForUser>> m_coursesForUser;
    CCourseForUserCache m_courseForUserCache;
    // The course lists whose infos were read.
    std::set<const CCoursesForUser*> m_loadedCourses;
    CEntityPtr<CInfos> m_infos;
    QDate m_firstLoaded;
    QDate m_lastLoaded;
    std::vector<std::unique_ptr<CCourseDays>> m_courseDays;
    std::map<QDate, CEntityPtr<CDay>> m_days;
    std::optional<QList<CStudent*>> m_linkedStudents;
    CObjectCache<CCourseColor> m_courseColors;
    CValidItemDate m_window = CValidItemDate::MakeEmpty();
};

} // namespace Zadeve
