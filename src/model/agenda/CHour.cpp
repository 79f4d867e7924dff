#include "model/agenda/CHour.h"

#include "model/agenda/CAbsentRegistrationModel.h"
#include "model/agenda/CDay.h"
#include "model/agenda/CUserData.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/course/CCourseColor.h"
#include "model/course/CCourseHour.h"
#include "model/course/CStudentCourseScheduleModel.h"
#include "model/course/CourseVersions.h"
#include "model/info/CDefaultInfo.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoCategory.h"
#include "model/info/CInfos.h"
#include "model/info/CPlanningAssistent.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CClass.h"
#include "model/people/CRoom.h"
#include "model/people/CShowedUser.h"
#include "model/people/CSubject.h"
#include "model/people/CTeacher.h"

namespace Zadeve {

CHour::CHour(CDay* day) : m_day(day), m_isPlacedByUser(true) {}

CHour::CHour(CCourse* course, const COleDateTime& time, CDay* day)
    : m_day(day), m_scheduleID(course ? course->scheduleID : NoScheduleID), m_course(course), m_start(time), m_end(time)
{
}

CHour::CHour(const CCourseHourOrID& courseHour, CDay* day) : m_day(day), m_courseHour(courseHour)
{
    const CCourseHour* held = courseHour.Get();
    if (const CCourse* course = held ? held->GetCourse() : nullptr)
        m_scheduleID = course->scheduleID;
}

CHour::CHour(CInfo* info, CDay* day) : CHour(info->GetRow().courseHour, day)
{
    InsertInfo(info);
}

CCourseHour* CHour::GetCourseHour() const
{
    return m_courseHour.Get();
}

CUserData* CHour::GetUserData() const
{
    return m_day ? &m_day->GetUserData() : CZadeveData::GetCurrent()->GetCurrentUserData();
}

const CShowedUser& CHour::GetShowedUser() const
{
    return *GetUserData()->GetShowedUser();
}
bool CHour::HasCourseHour() const
{
    return !m_courseHour.IsNone() || GetCourseHour();
}

CCourse* CHour::GetCourse()
{
    if (m_courseHour.IsNone())
        return m_course;
    const CCourseHour* held = GetCourseHour();
    CCourse* const course = held ? held->GetCourse() : nullptr;
    if (!course || GetStart().IsNull() || course->Contains(m_start))
        return course;
    // The school may have continued the course under a new id.
    if (CCourse* const continued = CZadeveData::GetCurrent()->GetCourseBySchedule(course->scheduleID, m_start))
        return continued;
    if (!m_courseVersion) {
        CCourse* const version = GetCourseVersion(course->id, m_start);
        m_courseVersion = version && version->Contains(m_start) ? version : nullptr;
    }
    return *m_courseVersion;
}

void CHour::SetCourse(CCourse* course)
{
    if (!course || !MayLinkCourse())
        return;
    for (CInfo* info : GetEditableInfos())
        info->SetCourse(course);
    m_isCourseUnstored = !HasNonDeletedChilds();
    ShowCourse(course);
}

void CHour::ShowCourse(CCourse* course)
{
    m_course = course;
    m_courseColor = nullptr;
    m_scheduleID = course->scheduleID;
    Q_EMIT CourseChanged();
    Q_EMIT RightsChanged();
    Q_EMIT AbsentModelChanged();
}

bool CHour::MayLinkCourse() const
{
    const CShowedUser& shown = GetShowedUser();
    if (!shown.IsTeacher() || !shown.IsShowOwn() || !m_courseHour.IsNone() || m_course)
        return false;
    return MayEditAllInfos() && std::none_of(m_infos.cbegin(), m_infos.cend(), [](const CInfo* info) {
        return !info->IsDeleted() && info->GetRow().target.IsTarget();
    });
}

bool CHour::IsOwnLesson()
{
    const CCourse* const course = GetShowedUser().IsTeacher() ? GetCourse() : nullptr;
    return course && !course->IsOtherTeachersCourse(GetShowedUser());
}

bool CHour::MayLinkStudents()
{
    return !m_courseHour.IsNone() && IsOwnLesson();
}
bool CHour::IsCourseWithoutHour() const
{
    return m_course && m_courseHour.IsNone();
}

COleDateTime CHour::TimeOnDay(int CWeekTimeHour::*second) const
{
    if (!m_day)
        return {};
    CCourseHour* const held = GetCourseHour();
    const CWeekTimeHour* slot = held ? held->GetWeekTimeHour() : nullptr;
    const int seconds = slot ? std::max(slot->*second, 0) : 0;
    if (seconds == 0)
        return m_day->GetDate();
    return QDateTime(m_day->GetDate().GetDate(), QTime(0, 0).addSecs(seconds));
}

const COleDateTime& CHour::GetStart()
{
    if (m_start.IsNull())
        m_start = m_infos.isEmpty() || (m_day && GetCourseHour()) ? TimeOnDay(&CWeekTimeHour::secondFrom)
                                                                  : m_infos.first()->GetStart();
    return m_start;
}

const COleDateTime& CHour::GetEnd()
{
    if (m_end.IsNull())
        m_end = m_infos.isEmpty() ? TimeOnDay(&CWeekTimeHour::secondTo) : m_infos.first()->GetEnd();
    return m_end;
}

COleDateTime CHour::GetAttendanceEnd()
{
    const COleDateTime lessonEnd = GetCourseHour() ? TimeOnDay(&CWeekTimeHour::secondTo) : COleDateTime();
    return lessonEnd > GetStart() ? lessonEnd : GetEnd();
}

void CHour::SetStart(const COleDateTime& start)
{
    if (start == GetStart())
        return;
    // The model must be created before the start changes, so that it finds the registrations that have to move.
    CAbsentRegistrationModel* const absentModel = GetAbsentModel();
    m_start = start;
    m_courseVersion.reset();
    m_isPlacedByUser = true;
    for (CInfo* info : GetEditableInfos())
        info->SetStart(m_start);
    TellAbsentModel(absentModel);
    StartHourChanged();
    Q_EMIT StartChanged();
}

void CHour::SetEnd(const COleDateTime& end)
{
    if (end == GetEnd())
        return;
    CAbsentRegistrationModel* const absentModel = GetAbsentModel();
    m_end = end;
    for (CInfo* info : GetEditableInfos())
        info->SetEnd(m_end);
    TellAbsentModel(absentModel);
    Q_EMIT EndChanged();
}

void CHour::TellAbsentModel(CAbsentRegistrationModel* model)
{
    if (model && !model->SetTimes(GetStart(), GetAttendanceEnd()))
        Q_EMIT attendanceMoveFailed();
}

bool CHour::HasAttendanceAt(const COleDateTime& time)
{
    return m_courseHour.IsNone() ? m_absentModel && m_absentModel->IsStoredAt(time) : GetStart() == time;
}

QList<CInfo*> CHour::GetEditableInfos() const
{
    QList<CInfo*> infos;
    std::copy_if(m_infos.cbegin(), m_infos.cend(), std::back_inserter(infos),
        [](CInfo* info) { return info->IsEditable(); });
    return infos;
}

bool CHour::MayEditAllInfos() const
{
    return std::all_of(m_infos.cbegin(), m_infos.cend(),
        [](CInfo* info) { return info->IsDeleted() || info->IsEditable(); });
}

bool CHour::MayChangeHour() const
{
    return !HasCourseHour() && MayEditAllInfos();
}

void CHour::InsertInfo(CInfo* info)
{
    if (m_infos.contains(info))
        return;
    const CCourseHourOrID& infoHour = info->GetRow().courseHour;
    if (!infoHour.IsNone() && infoHour == m_courseHour && GetCourseHour())
        info->RawRow().courseHour = m_courseHour;

    const bool hadLiveInfos = HasNonDeletedChilds();
    // Within an hour only the category decides the order, so all infos are compared with a null start.
    const CInfoOrder order = CInfoOrder::Of(*info, {});
    const auto behind = std::find_if(m_infos.begin(), m_infos.end(),
        [&](const CInfo* other) { return order < CInfoOrder::Of(*other, {}); });
    const int position = static_cast<int>(behind - m_infos.begin());
    m_infos.insert(position, info);
    Q_EMIT infoInserted(position, info);
    Q_EMIT RightsChanged();
    connect(info, &CInfo::DeletedChanged, this, &CHour::HasNonDeletedChildsChanged);
    connect(info, &CInfo::DeletedChanged, this, &CHour::RightsChanged);
    connect(info, &CInfo::TargetsChanged, this, &CHour::RightsChanged);
    if (!hadLiveInfos && !info->IsDeleted())
        Q_EMIT HasNonDeletedChildsChanged();
}

void CHour::RemoveInfo(CInfo* info)
{
    const int position = m_infos.indexOf(info);
    if (position < 0)
        return;
    m_infos.removeAt(position);
    info->disconnect(this);
    Q_EMIT infoRemoved(position);
    Q_EMIT RightsChanged();
    Q_EMIT HasNonDeletedChildsChanged();
}

bool CHour::HasNonDeletedChilds() const
{
    return std::any_of(m_infos.cbegin(), m_infos.cend(), [](const CInfo* info) { return !info->IsDeleted(); });
}

bool CHour::HasError() const
{
    if (m_hasError || !HasCourseHour())
        return m_hasError;
    const CCourseHour* held = GetCourseHour();
    return !held || (m_day && !held->IsInTimetableOn(m_day->GetDate()));
}

void CHour::SetHasError(bool hasError)
{
    if (hasError == m_hasError)
        return;
    m_hasError = hasError;
    Q_EMIT HasErrorChanged();
}

QString CHour::GetDisplayText()
{
    const CCourse* course = GetCourse();
    if (!course)
        return {};
    QStringList details;
    if (const CTeacher* teacher = IsOwnLesson() ? nullptr : course->GetTeacher())
        details.append(teacher->name);
    details.append(course->GetClassNames());
    details.append(GetRoomsText());
    details.removeAll(QString());

    QString name;
    if (const CSubject* subject = course->GetSubject())
        name = subject->name.isEmpty() ? subject->abbreviation : subject->name;
    return details.isEmpty() ? name : name + " (" + details.join(QStringLiteral(" - ")) + ')';
}

QString CHour::GetRoomsText() const
{
    const CCourseHour* held = GetCourseHour();
    QStringList names;
    for (int i = 0; held && i < held->rooms.size(); ++i) {
        const CRoom* room = held->rooms.at(i).room.Get();
        if (room && (!m_day || room->Contains(m_day->GetDate())) && !names.contains(room->abbreviation))
            names.append(room->abbreviation);
    }
    return names.join(QStringLiteral(", "));
}

QColor CHour::GetColor()
{
    if (!m_color.isValid() && !m_infos.isEmpty())
        m_color = m_infos.first()->GetColor();
    return m_color;
}

void CHour::SetColor(const QColor& color)
{
    const bool isNone = color == QColor(Qt::white) || color == QColor(Qt::black);
    const QColor shown = isNone ? QColor() : color;
    m_isColorUnstored = shown.isValid() && !HasNonDeletedChilds();
    if (shown == GetColor())
        return;
    m_color = shown;
    for (CInfo* info : qAsConst(m_infos))
        info->SetColor(shown);
    Q_EMIT InfoColorChanged();
}

bool CHour::HasUnstoredChoice() const
{
    // An extra hour without infos is gone from the day, or has registrations that store its course.
    return HasCourseHour() && !HasNonDeletedChilds() && (m_isCourseUnstored || m_isColorUnstored);
}

CCourseColor* CHour::GetCourseColor()
{
    const CCourse* course = m_courseColor ? nullptr : GetCourse();
    if (course)
        m_courseColor = GetUserData()->GetCourseColor(*course);
    return m_courseColor;
}

bool CHour::HasPlanningAssistent()
{
    return CPlanningAssistent::HasPlanningAssistent() && GetCourse();
}

CAbsentRegistrationModel* CHour::GetAbsentModel()
{
    const bool mayRegister = !m_absentModel && GetShowedUser().IsTeacher() && GetUserData()->MayRegisterAbsences();
    if (CCourse* course = mayRegister ? GetCourse() : nullptr) {
        m_absentModel = new CAbsentRegistrationModel(course, GetCourseHour(), GetStart(), GetAttendanceEnd(), this);
        connect(m_absentModel, &CAbsentRegistrationModel::IsSubmittedChanged, this, &CHour::AbsentModelChanged);
    }
    return m_absentModel;
}

bool CHour::IsAttendanceSubmitted()
{
    if (m_courseHour.IsNone() || !IsOwnLesson())
        return GetAbsentModel() && m_absentModel->IsSubmitted();
    return m_hasRegistrations || (m_absentModel && m_absentModel->IsSubmitted());
}

CStudentCourseScheduleModel* CHour::GetStudentCourseScheduleModel()
{
    const bool isLesson = !m_courseHour.IsNone() && GetShowedUser().IsTeacher();
    CCourseHour* const held = !m_studentCourseScheduleModel && isLesson ? GetCourseHour() : nullptr;
    if (held)
        m_studentCourseScheduleModel = new CStudentCourseScheduleModel(held, GetStart().GetDate(), this);
    return m_studentCourseScheduleModel;
}

std::unique_ptr<CInfo> CHour::CreateInfoForHour()
{
    std::unique_ptr<CInfo> info = CreateInfo();
    info->RawRow().courseHour = m_courseHour;
    if (const CCourse* course = GetCourse())
        info->RawRow().scheduleID = course->scheduleID;
    info->SetStart(GetStart());
    info->SetEnd(GetEnd());
    info->SetColor(GetColor());
    if (IsCourseWithoutHour() && info->GetRow().target.IsNull() && info->GetOwner().login.IsTeacher())
        info->SetCourse(m_course);
    return info;
}

CInfo* CHour::KeepInfo(std::unique_ptr<CInfo> info)
{
    CInfo* const kept = GetUserData()->GetInfos()->Insert(std::move(info));
    InsertInfo(kept);
    m_isCourseUnstored = false;
    m_isColorUnstored = false;
    return kept;
}

CInfo* CHour::AddInfo(CInfoCategory* category)
{
    std::unique_ptr<CInfo> info = CreateInfoForHour();
    info->SetCategory(category);
    return KeepInfo(std::move(info));
}

CInfo* CHour::AddDefaultInfo(CDefaultInfo* defaultInfo)
{
    std::unique_ptr<CInfo> info = CreateInfoForHour();
    info->RawRow().category = defaultInfo->GetRow().category;
    info->SetText(defaultInfo->GetText());
    return KeepInfo(std::move(info));
}

void CHour::StartHourChanged()
{
    if (m_day)
        m_day->StartHourChanged(this);
}

CPlanningAssistent* CHour::GetPlanningAssistent()
{
    return new CPlanningAssistent(this);
}

} // namespace Zadeve
