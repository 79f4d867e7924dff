#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "model/agenda/CHours.h"
#include "model/base/TableRows.h"

namespace Zadeve {

class CInfo;
class CUserData;

// One day of a user's agenda. It has an hour for each lesson, puts the day's infos into their hours, and adds hours for
// infos and attendance outside the lessons. Owned by CUserData. Used on the GUI thread.
class CDay : public QObject, public CExpressionTypedRoot
{
    Q_OBJECT
    Q_PROPERTY(QDateTime date READ GetQmlDate CONSTANT)
    Q_PROPERTY(Zadeve::CHours* hours READ GetHours CONSTANT)
public:
    // The day starts without hours when courseDay is null.
    CDay(CUserData& userData, const CCourseDay* courseDay, const COleDateTime& date);

    const COleDateTime& GetDate() const { return m_date; }
    CHours* GetHours() { return &m_hours; }
    CUserData& GetUserData() const { return m_userData; }

    // Puts the info into the hour it belongs to, which is created when missing. An activity also marks the lessons that
    // it covers. An info that is in an hour already stays there.
    void PlaceInfo(CInfo* info);
    // Takes infos out of the hours in which they no longer belong. As long as the hour editor may be open, an hour that
    // the user moved to another day keeps its infos.
    enum class HourEditor { IsClosed, MayBeOpen };
    void RemoveMovedInfos(HourEditor editor);
    // Adds an hour for each time at which the user registered attendance that no hour shows yet.
    void AddAbsenceHours(const CUserNoQObject& user);
    // True when another hour of the same course keeps its attendance at that time.
    bool IsAttendanceTimeTaken(CHour& hour, const COleDateTime& time);

    Q_INVOKABLE Zadeve::CHour* AddCustomHour();
    Q_INVOKABLE void StartHourChanged(Zadeve::CHour* hour);

Q_SIGNALS:
    // Never emitted: the list of hours reports its changes through its own model signals.
    void HoursChanged();

private:
    QDateTime GetQmlDate() const { return m_date.GetQDateTime(); }

    template<class IsWanted> CHour* FindHour(IsWanted isWanted) const;
    CHour* FindHourHolding(CInfo* info) const;
    bool IsOnThisDay(const CInfo& info) const;
    bool MayStayIn(CHour& hour, CInfo& info, HourEditor editor) const;
    // Both find the hour for an info outside the lessons: by its course and time, or by its time alone. Null when there
    // is no such hour yet.
    CHour* FindHourOfCourse(const CInfo& info, const CCourse* course) const;
    CHour* FindFreeHour(const CInfo& info) const;
    void PlaceInLesson(CInfo* info);
    void PlaceOutsideLessons(CInfo* info);

    void ApplyActivities(CHour* hour);
    void ApplyActivity(CHour* hour, CInfo* activity);
    // Adds an empty hour beside a lesson that an activity cancels, for what happens instead.
    void AddReplacement(const CHour& lesson);

    const COleDateTime m_date;
    CUserData& m_userData;
    CHours m_hours{CHours::Owning::Yes, this};
    // The activities that touch this day. The user's CInfos owns them.
    QList<CInfo*> m_activities;
};

} // namespace Zadeve
