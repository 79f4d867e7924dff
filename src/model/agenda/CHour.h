#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "model/base/TableRows.h"

#include <QObject>
#include <QQmlListProperty>

#include <memory>

namespace Zadeve {

class CAbsentRegistrationModel;
class CCourseColor;
class CDay;
class CDefaultInfo;
class CInfo;
class CPlanningAssistent;
class CShowedUser;
class CStudentCourseScheduleModel;
class CUserData;

// One hour of a day: a lesson, an hour that the user added, or one that exists because
// infos fall in it. Owned by the day's list of hours; the infos are the collection's
// and outlive it. GUI thread.
class CHour : public QObject, public CExpressionTypedRoot
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CDay* day READ GetDay CONSTANT)
    Q_PROPERTY(Zadeve::CCourseHour* courseHour READ GetCourseHour CONSTANT)
    Q_PROPERTY(Zadeve::CCourse* course READ GetCourse WRITE SetCourse NOTIFY CourseChanged)
    Q_PROPERTY(QQmlListProperty<Zadeve::CInfo> infos READ GetQmlInfos CONSTANT)
    Q_PROPERTY(bool mayChangeHour READ MayChangeHour CONSTANT)
    Q_PROPERTY(QDateTime start READ GetQmlStart WRITE SetQmlStart NOTIFY StartChanged)
    Q_PROPERTY(QDateTime end READ GetQmlEnd WRITE SetQmlEnd NOTIFY EndChanged)
    Q_PROPERTY(bool hasPlanningAssistent READ HasPlanningAssistent NOTIFY CourseChanged)
    Q_PROPERTY(bool hasError READ HasError NOTIFY HasErrorChanged)
    Q_PROPERTY(bool nonDeletedChilds READ HasNonDeletedChilds NOTIFY HasNonDeletedChildsChanged)
    Q_PROPERTY(bool mayLinkCourse READ MayLinkCourse NOTIFY CourseChanged)
    Q_PROPERTY(bool mayLinkStudents READ MayLinkStudents NOTIFY CourseChanged)
    Q_PROPERTY(bool isCourseWithoutHour READ IsCourseWithoutHour NOTIFY CourseChanged)
    Q_PROPERTY(QString displayText READ GetDisplayText NOTIFY CourseChanged)
    Q_PROPERTY(Zadeve::CAbsentRegistrationModel* absentModel READ GetAbsentModel NOTIFY AbsentModelChanged)
    Q_PROPERTY(Zadeve::CStudentCourseScheduleModel* studentCourseScheduleModel READ GetStudentCourseScheduleModel CONSTANT)
    Q_PROPERTY(QColor color READ GetColor WRITE SetColor NOTIFY InfoColorChanged)
    Q_PROPERTY(bool colorValid READ IsColorValid NOTIFY InfoColorChanged)
    Q_PROPERTY(Zadeve::CCourseColor* courseColor READ GetCourseColor NOTIFY CourseChanged)
public:
    // The day may be null.
    explicit CHour(CDay* day);
    // Of a course without a lesson. A null time is found as for others.
    CHour(CCourse* course, const COleDateTime& time, CDay* day);
    CHour(const CCourseHourOrID& courseHour, CDay* day);
    CHour(CInfo* info, CDay* day);

    CDay* GetDay() const { return m_day; }
    CCourseHour* GetCourseHour() const;
    const CCourseHourOrID& GetCourseHourRef() const { return m_courseHour; }
    std::int64_t GetScheduleID() const { return m_scheduleID; }
    const QList<CInfo*>& GetInfos() const { return m_infos; }

    // Of the lesson on this date, or the one that the user linked.
    CCourse* GetCourse();
    // Links a course to an hour without lesson, and to its infos; only when MayLinkCourse.
    void SetCourse(Zadeve::CCourse* course);
    // The same for what is stored already: infos stay as they are.
    void ShowCourse(CCourse* course);
    bool MayLinkCourse() const;
    bool MayLinkStudents() const;
    bool IsCourseWithoutHour() const;

    // Found once, by the lesson's place in the week grid or the first info, and kept
    // until they are set.
    const COleDateTime& GetStart();
    const COleDateTime& GetEnd();
    // Move the infos along.
    void SetStart(const COleDateTime& start);
    void SetEnd(const COleDateTime& end);
    bool MayChangeHour() const;
    // The user added or moved it, so what stands at its start wasn't stored for this hour.
    bool IsPlacedByUser() const { return m_isPlacedByUser; }

    // Keeps the order of the categories. An info that is there already stays.
    void InsertInfo(CInfo* info);
    void RemoveInfo(CInfo* info);
    bool HasNonDeletedChilds() const;

    // The lesson isn't valid on this date, or an activity takes its place.
    bool HasError() const;
    // The part of it that the day decides.
    bool IsMarkedAsError() const { return m_hasError; }
    void SetHasError(bool hasError);

    QString GetDisplayText();
    QString GetRoomsText() const;

    // White and black mean none. Setting it colours the infos.
    QColor GetColor();
    void SetColor(const QColor& color);
    bool IsColorValid() { return GetColor().isValid(); }
    CCourseColor* GetCourseColor();

    bool HasPlanningAssistent();
    // Both are made when they first can be, else null. Children of the hour.
    CAbsentRegistrationModel* GetAbsentModel();
    CStudentCourseScheduleModel* GetStudentCourseScheduleModel();
    // A lesson keeps its start for its attendance; another hour only has the time at
    // which its registrations are stored.
    bool HasAttendanceAt(const COleDateTime& time);

    // The new info is the collection's.
    Q_INVOKABLE Zadeve::CInfo* AddInfo(Zadeve::CInfoCategory* category);
    Q_INVOKABLE Zadeve::CInfo* AddDefaultInfo(Zadeve::CDefaultInfo* defaultInfo);
    Q_INVOKABLE void StartHourChanged();
    // A new one at every call; it belongs to the caller.
    Q_INVOKABLE Zadeve::CPlanningAssistent* GetPlanningAssistent();

Q_SIGNALS:
    void infoInserted(int index, Zadeve::CInfo* info);
    void infoRemoved(int index);
    // The hour moved, but its registrations couldn't be written.
    void attendanceMoveFailed();
    void HasNonDeletedChildsChanged();
    void CourseChanged();
    void InfoColorChanged();
    void StartChanged();
    void EndChanged();
    void AbsentModelChanged();
    void HasErrorChanged();

protected:
    Q_INVOKABLE void resetColor() { SetColor({}); }

private:
    QQmlListProperty<CInfo> GetQmlInfos() { return {this, &m_infos}; }
    QDateTime GetQmlStart() { return GetStart().GetQDateTime(); }
    void SetQmlStart(const QDateTime& start) { SetStart(start); }
    QDateTime GetQmlEnd() { return GetEnd().GetQDateTime(); }
    void SetQmlEnd(const QDateTime& end) { SetEnd(end); }

    // The day's, or else the current one.
    CUserData* GetUserData() const;
    const CShowedUser& GetShowedUser() const;
    bool HasCourseHour() const;
    // A time of the lesson's day; null without day, 00:00 for a null slot.
    COleDateTime TimeOnDay(int CWeekTimeHour::*second) const;
    void TellAbsentModel(CAbsentRegistrationModel* model);

    std::unique_ptr<CInfo> CreateInfoForHour();
    CInfo* KeepInfo(std::unique_ptr<CInfo> info);

    CDay* const m_day;
    const CCourseHourOrID m_courseHour;
    std::int64_t m_scheduleID = NoScheduleID;
    // Linked by the user.
    QPointer<CCourse> m_course;
    QPointer<CCourseColor> m_courseColor;
    COleDateTime m_start;
    COleDateTime m_end;
    QList<CInfo*> m_infos;
    CAbsentRegistrationModel* m_absentModel = nullptr;
    CStudentCourseScheduleModel* m_studentCourseScheduleModel = nullptr;
    bool m_hasError = false;
    bool m_isPlacedByUser = false;
    QColor m_color;
};

} // namespace Zadeve
