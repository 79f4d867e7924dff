#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "model/agenda/CHours.h"
#include "model/base/TableRows.h"

namespace Zadeve {

class CInfo;
class CUserData;

// One day of a user's agenda: its lessons, the infos of the day in their hours, and the
// hours that absence registrations or the user add. Owned by the user data. GUI thread.
class CDay : public QObject, public CExpressionTypedRoot
{
    Q_OBJECT
    Q_PROPERTY(QDateTime date READ GetQmlDate CONSTANT)
    Q_PROPERTY(Zadeve::CHours* hours READ GetHours CONSTANT)
public:
    // Without a course day the day starts empty.
    CDay(CUserData& userData, const CCourseDay* courseDay, const COleDateTime& date);

    const COleDateTime& GetDate() const { return m_date; }
    CHours* GetHours() { return &m_hours; }
    CUserData& GetUserData() const { return m_userData; }

    // Into the hour it belongs to, or into a new one. An activity marks the lessons that
    // it covers. An info that lies in an hour already stays there.
    void PlaceInfo(CInfo* info);
    // After infos were read again: takes those out of their hours that no longer fit there.
    void RemoveMovedInfos();
    // Hours that the user's absence registrations need.
    void AddAbsenceHours(const CUserNoQObject& user);
    // Whether another hour of the same course keeps its attendance at that time.
    bool IsAttendanceTimeTaken(CHour& hour, const COleDateTime& time);

    Q_INVOKABLE Zadeve::CHour* AddCustomHour();
    Q_INVOKABLE void StartHourChanged(Zadeve::CHour* hour);

Q_SIGNALS:
    // The list model tells its changes itself.
    void HoursChanged();

private:
    QDateTime GetQmlDate() const { return m_date.GetQDateTime(); }

    template<class IsWanted> CHour* FindHour(IsWanted isWanted) const;
    CHour* FindHourHolding(CInfo* info) const;
    bool IsOnThisDay(const CInfo& info) const;
    bool MayStayIn(CHour& hour, CInfo& info) const;
    // Where an info without a lesson belongs: to a course, or to nothing but its time.
    // Null when there is no such hour yet.
    CHour* FindHourOfCourse(const CInfo& info, const CCourse* course) const;
    CHour* FindFreeHour(const CInfo& info) const;
    void PlaceInLesson(CInfo* info);
    void PlaceOutsideLessons(CInfo* info);

    void ApplyActivities(CHour* hour);
    void ApplyActivity(CHour* hour, CInfo* activity);
    // In place of a lesson that an activity takes, an hour for what happens instead.
    void AddReplacement(const CHour& lesson);

    const COleDateTime m_date;
    CUserData& m_userData;
    CHours m_hours{CHours::Owning::Yes, this};
    // The collection's.
    QList<CInfo*> m_activities;
};

} // namespace Zadeve
