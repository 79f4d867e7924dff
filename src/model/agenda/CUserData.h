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
class CInfos;
class CLogin;
class CShowedUser;

// One user's agenda: his courses, his week, the days built so far and the infos read so
// far. Everything is made when a screen first asks for it and kept until Clear. Owns
// all that it hands out, but for courses and students, which are the store's. GUI
// thread, or the loading thread before anybody sees it.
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

    // Drops everything, the days before the infos that they show. Save first. Without
    // keepWindow every date counts as not downloaded.
    void Clear(bool keepWindow);

    CDay* GetDay(const COleDateTime& date);
    CCoursesForUser* GetCoursesForUser(const COleDateTime& date);
    // Null for a weekday without lessons.
    const CCourseDay* GetCourseDay(const COleDateTime& date);
    // Filled by whoever reads the courses of a list.
    CCourseForUserCache& GetCourseForUserCache() { return m_courseForUserCache; }
    CCourseColor* GetCourseColor(const CCourse& course) override;
    const CObjectCache<CCourseColor>& GetCourseColors() const { return m_courseColors; }
    // Whom the signed-in user follows.
    const QList<CStudent*>& GetLinkedStudents();
    bool MayRegisterAbsences() const;

    // Infos are read for whole periods of a course list; the dates read are one range.

    Answer ReadMore() override;
    // Stops once maxNew infos came in; a null end goes on as long as periods follow.
    void LoadInfoRange(const QDate& from, const QDate& to, bool reload, int maxNew = NoLimit);
    // A reload refreshes what is there, and reads nothing for a period that isn't.
    void LoadInfosAt(const COleDateTime& date, bool reload);
    // After a download: refresh infos and the days that show them.
    void ReloadDay(const COleDateTime& date);
    void ReloadDays(const QDate& from, const QDate& to);

    // Whether the date was downloaded, or is being downloaded.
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
