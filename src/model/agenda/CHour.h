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

// One hour of a day: a lesson, an hour that the user added, or an hour created to hold infos. Owned by the day's
// CHours. Its infos are owned by the user's CInfos and outlive the hour. Used on the GUI thread.
class CHour : public QObject, public CExpressionTypedRoot
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CDay* day READ GetDay CONSTANT)
    Q_PROPERTY(Zadeve::CCourseHour* courseHour READ GetCourseHour CONSTANT)
    Q_PROPERTY(Zadeve::CCourse* course READ GetCourse WRITE SetCourse NOTIFY CourseChanged)
    Q_PROPERTY(QQmlListProperty<Zadeve::CInfo> infos READ GetQmlInfos CONSTANT)
    Q_PROPERTY(bool mayChangeHour READ MayChangeHour NOTIFY RightsChanged)
    Q_PROPERTY(QDateTime start READ GetQmlStart WRITE SetQmlStart NOTIFY StartChanged)
    Q_PROPERTY(QDateTime end READ GetQmlEnd WRITE SetQmlEnd NOTIFY EndChanged)
    Q_PROPERTY(bool hasPlanningAssistent READ HasPlanningAssistent NOTIFY CourseChanged)
    Q_PROPERTY(bool hasError READ HasError NOTIFY HasErrorChanged)
    Q_PROPERTY(bool nonDeletedChilds READ HasNonDeletedChilds NOTIFY HasNonDeletedChildsChanged)
    Q_PROPERTY(bool mayLinkCourse READ MayLinkCourse NOTIFY RightsChanged)
    Q_PROPERTY(bool mayLinkStudents READ MayLinkStudents NOTIFY CourseChanged)
    Q_PROPERTY(bool isCourseWithoutHour READ IsCourseWithoutHour NOTIFY CourseChanged)
    Q_PROPERTY(QString displayText READ GetDisplayText NOTIFY CourseChanged)
    Q_PROPERTY(Zadeve::CAbsentRegistrationModel* absentModel READ GetAbsentModel NOTIFY AbsentModelChanged)
    Q_PROPERTY(bool attendanceSubmitted READ IsAttendanceSubmitted NOTIFY AbsentModelChanged)
    Q_PROPERTY(
        Zadeve::CStudentCourseScheduleModel* studentCourseScheduleModel READ GetStudentCourseScheduleModel CONSTANT)
    Q_PROPERTY(QColor color READ GetColor WRITE SetColor NOTIFY InfoColorChanged)
    Q_PROPERTY(bool colorValid READ IsColorValid NOTIFY InfoColorChanged)
    Q_PROPERTY(Zadeve::CCourseColor* courseColor READ GetCourseColor NOTIFY CourseChanged)
public:
    // Creates an hour that the user adds. In all constructors the day may be null.
    explicit CHour(CDay* day);
    // Creates an hour of a course outside the timetable. With a null time it takes its times from its first info.
    CHour(CCourse* course, const COleDateTime& time, CDay* day);
    CHour(const CCourseHourOrID& courseHour, CDay* day);
    CHour(CInfo* info, CDay* day);

    CDay* GetDay() const { return m_day; }
    CCourseHour* GetCourseHour() const;
    const CCourseHourOrID& GetCourseHourRef() const { return m_courseHour; }
    std::int64_t GetScheduleID() const { return m_scheduleID; }
    const QList<CInfo*>& GetInfos() const { return m_infos; }

    // The lesson's course as it is on this date, or else the course that the user linked. May be null.
    CCourse* GetCourse();
    // Links a course to an hour without a lesson, and to the hour's infos that the user may edit. Does nothing unless
    // MayLinkCourse.
    void SetCourse(Zadeve::CCourse* course);
    // Links a course to the hour alone, for infos that are already stored with that course.
    void ShowCourse(CCourse* course);
    // False when one of the hour's infos is somebody else's, or is meant for somebody, as a meeting of all teachers is.
    bool MayLinkCourse() const;
    // True in the user's own lessons. He sees those of colleagues for which he wrote something.
    bool MayLinkStudents();
    bool IsCourseWithoutHour() const;

    // Start and end are derived on first use, from the week grid or from the first info, and kept until they are set.
    const COleDateTime& GetStart();
    const COleDateTime& GetEnd();
    // Attendance from the start until this time is the hour's own. A lesson's infos, which can last shorter or longer
    // than the lesson, don't count here.
    COleDateTime GetAttendanceEnd();
    // Both also move the hour's stored attendance and the infos that the user may edit.
    void SetStart(const COleDateTime& start);
    void SetEnd(const COleDateTime& end);
    bool MayChangeHour() const;
    // True when the user added or moved the hour. Attendance that is stored at its start is then not its own.
    bool IsPlacedByUser() const { return m_isPlacedByUser; }

    // Inserts the info in the order of the categories. Does nothing when the hour already has the info.
    void InsertInfo(CInfo* info);
    void RemoveInfo(CInfo* info);
    bool HasNonDeletedChilds() const;

    // True when the lesson isn't valid on this date, or an activity takes its place.
    bool HasError() const;
    // True when the day marked the hour because an activity takes its place.
    bool IsMarkedAsError() const { return m_hasError; }
    void SetHasError(bool hasError);

    QString GetDisplayText();
    QString GetRoomsText() const;

    // The hour's colour; invalid for none. Setting it colours the infos too, and white or black removes it.
    QColor GetColor();
    void SetColor(const QColor& color);
    bool IsColorValid() { return GetColor().isValid(); }
    // True when the user gave an hour of the timetable a colour or a course that only this object knows, because there
    // is no info that it could be stored with. The first info that he adds stores both.
    bool HasUnstoredChoice() const;
    CCourseColor* GetCourseColor();

    bool HasPlanningAssistent();
    // Both models are created on first use, as children of the hour. They are null as long as the hour or the user
    // doesn't qualify for them.
    CAbsentRegistrationModel* GetAbsentModel();
    CStudentCourseScheduleModel* GetStudentCourseScheduleModel();
    // True when attendance was registered in the hour. It doesn't create the model of the user's own lessons, because
    // that reads all students.
    bool IsAttendanceSubmitted();
    // The day calls this for each hour during which it found registrations of the user's own courses.
    void SetHasRegistrations() { m_hasRegistrations = true; }
    // True when the hour claims that time for its attendance. A lesson always claims its start; any other hour claims
    // only the time at which its registrations are stored.
    bool HasAttendanceAt(const COleDateTime& time);

    // Both create an info in this hour. The user's CInfos owns it.
    Q_INVOKABLE Zadeve::CInfo* AddInfo(Zadeve::CInfoCategory* category);
    Q_INVOKABLE Zadeve::CInfo* AddDefaultInfo(Zadeve::CDefaultInfo* defaultInfo);
    Q_INVOKABLE void StartHourChanged();
    // Creates a new assistant at every call; the caller owns it.
    Q_INVOKABLE Zadeve::CPlanningAssistent* GetPlanningAssistent();

Q_SIGNALS:
    void infoInserted(int index, Zadeve::CInfo* info);
    void infoRemoved(int index);
    // Emitted when the hour moved but its registrations couldn't be written.
    void attendanceMoveFailed();
    void HasNonDeletedChildsChanged();
    void CourseChanged();
    // Emitted when MayLinkCourse or MayChangeHour may have another answer.
    void RightsChanged();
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

    // The user data of the hour's day or, without a day, those of the agenda that is shown.
    CUserData* GetUserData() const;
    const CShowedUser& GetShowedUser() const;
    bool HasCourseHour() const;
    // True when the user is the teacher of the hour's course.
    bool IsOwnLesson();
    // A colleague's info can come in at any time, also while the hour is being edited.
    QList<CInfo*> GetEditableInfos() const;
    bool MayEditAllInfos() const;
    // The start or end of the lesson on the hour's day. Null without a day, and 00:00 when the week grid has no time.
    COleDateTime TimeOnDay(int CWeekTimeHour::*second) const;
    void TellAbsentModel(CAbsentRegistrationModel* model);

    std::unique_ptr<CInfo> CreateInfoForHour();
    CInfo* KeepInfo(std::unique_ptr<CInfo> info);

    CDay* const m_day;
    const CCourseHourOrID m_courseHour;
    std::int64_t m_scheduleID = NoScheduleID;
    // The course that is linked to an hour without a lesson.
    QPointer<CCourse> m_course;
    bool m_isCourseUnstored = false;
    // The lesson's course on the hour's date, once it was read because the course hour only knew another period's. Null
    // when the course doesn't exist then.
    std::optional<QPointer<CCourse>> m_courseVersion;
    QPointer<CCourseColor> m_courseColor;
    COleDateTime m_start;
    COleDateTime m_end;
    QList<CInfo*> m_infos;
    CAbsentRegistrationModel* m_absentModel = nullptr;
    CStudentCourseScheduleModel* m_studentCourseScheduleModel = nullptr;
    bool m_hasError = false;
    bool m_hasRegistrations = false;
    bool m_isPlacedByUser = false;
    QColor m_color;
    bool m_isColorUnstored = false;
};

} // namespace Zadeve
