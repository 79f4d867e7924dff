#include "model/info/CInfo.h"

#include "model/agenda/CHour.h"
#include "model/agenda/CUserData.h"
#include "model/course/CCourseClass.h"
#include "model/course/CCourseColor.h"
#include "model/course/CCoursesForUser.h"
#include "model/info/CInfoCategory.h"
#include "model/info/CInfoColor.h"
#include "model/info/CInfos.h"
#include "model/memory/CZadeveData.h"
#include "model/memory/SchoolCalendar.h"
#include "model/people/CClass.h"
#include "model/people/CKwotelClass.h"
#include "model/people/CShowedUser.h"

namespace Zadeve {

CInfoOwner::CInfoOwner(const CShowedUser& shown) : user(shown.GetIdentity()), login(shown.GetLoginUser()) {}

CInfo::CInfo(const CInfoOwner& owner) : m_owner(owner) {}
CInfo::~CInfo() = default;

void CInfo::SetOwner(const CInfoOwner& owner)
{
    m_owner = owner;
    m_isAddressedToShownUser.reset();
    delete m_infoColor;
    m_infoColor = nullptr;
}

void CInfo::ClearForReuse(const CInfoOwner& owner)
{
    RawRow() = {};
    Reset();
    SetOwner(owner);
}

QColor CInfo::GetColor() const
{
    return m_infoColor ? m_infoColor->GetColor() : QColor();
}
COleDateTime CInfo::GetReadDate() const
{
    return m_infoColor ? m_infoColor->GetRow().readDate : COleDateTime();
}

void CInfo::SetColor(const QColor& color)
{
    if (color == GetColor())
        return;
    GetInfoColor()->SetColor(color);
    Q_EMIT InfoColorChanged();
}

void CInfo::SetRead(bool isRead)
{
    if (isRead != IsRead() && IsReadEditable())
        SetReadDate(isRead ? COleDateTime::Now() : COleDateTime());
}

void CInfo::SetReadDate(const COleDateTime& date)
{
    if (date == GetReadDate())
        return;
    GetInfoColor()->SetReadDate(date);
    Q_EMIT ReadDateChanged();
}

CInfoColor* CInfo::GetInfoColor()
{
    if (!m_infoColor) {
        m_infoColor = new CInfoColor(this);
        m_infoColor->RawRow().user = m_owner.user;
        m_infoColor->RawRow().infoID = GetRow().globalID;
    }
    return m_infoColor;
}

CCourseColor* CInfo::GetCourseColor()
{
    const CCourse* course = m_courseColor ? nullptr : GetCourse();
    if (course)
        m_courseColor = CZadeveData::GetCurrent()->GetCurrentUserData()->GetCourseColor(*course);
    return m_courseColor;
}

QString CInfo::GetExtraInfo()
{
    if (!IsActivity())
        return {};
    const bool isOneDay = GetStart().GetDate() == GetEnd().GetDate();
    const QString format = isOneDay ? QStringLiteral("hh:mm") : QStringLiteral("dd/MM hh:mm");
    const auto fill = [&format](const QString& text, const COleDateTime& from, const COleDateTime& to) {
        return text.arg(from.GetQDateTime().toString(format), to.GetQDateTime().toString(format));
    };

    QStringList parts;
    if (!isOneDay || !IsAddressedToShownUser())
        parts.append(fill(tr("van %1 tot %2"), GetStart(), GetEnd()));
    if (!GetRow().overrideFrom.IsNull() || !GetRow().overrideTo.IsNull())
        parts.append(fill(tr("lessen gaan niet door van %1 tot %2"), GetOverrideFrom(), GetOverrideTo()));
    return parts.isEmpty() ? QString() : " (" + parts.join(QStringLiteral(" - ")) + ')';
}

bool CInfo::IsTargetOwner()
{
    if (!HasSeveralTargets())
        return m_owner.user.IsCourse() || GetRow().target == m_owner.user;
    const std::vector<CInfoLink>& links = *GetLinks();
    return std::any_of(links.begin(), links.end(), [this](const CInfoLink& link) {
        return link.IsLive()
               && (link.target.type == UserType::KwotelClass || m_owner.user.IsCourse() || IsOwner(link.target));
    });
}

bool CInfo::IsOwner(const CUserNoQObject& target) const
{
    return target.type == m_owner.user.type && (target.id == m_owner.user.id || target.id == NoID);
}

bool CInfo::IsVisibleForUser()
{
    const CInfoCategory* category = GetCategory();
    if (!category || m_isWithdrawn)
        return false;
    const CUserNoQObject& creator = GetRow().creator;
    const bool isCreator = m_owner.user == creator;
    if (GetRow().target.IsNull()) {
        return category->IsPrivate() ? isCreator && m_owner.IsShowOwn() : isCreator || creator.IsTeacher();
    }
    if (isCreator || IsTargetOwner())
        return !category->IsPrivate() || m_owner.IsShowOwn() || m_owner.login == creator;
    return GetRow().target.IsCourse() && !category->IsPrivate();
}

bool CInfo::IsVisibleInSchedule(const CCoursesForUser& courses)
{
    if (!IsVisibleForUser())
        return false;
    // A student who no longer follows the lesson must still find what he wrote there himself.
    if (m_owner.user == GetRow().creator)
        return true;
    const std::int64_t scheduleID = GetRow().scheduleID;
    const CCourse* course = ResolveCourse();
    if (!course && scheduleID == NoScheduleID)
        return true;
    const CCourseForUser* followed = course ? courses.FindCourseForUser(course->id) : nullptr;
    // Since the info began, the school may have continued its course under a new id.
    if (!followed && GetStart() < courses.GetValidFrom())
        followed = courses.FindSchedule(scheduleID);
    if (!followed)
        return false;
    const CCourseHourOrID& hour = GetRow().courseHour;
    return hour.IsNone() ? followed->FollowsAnyHour() : followed->FollowsHour(hour.GetID());
}

bool CInfo::IsAddressedToShownUser()
{
    if (!m_isAddressedToShownUser)
        m_isAddressedToShownUser = !m_owner.user.IsTeacher() || IsOwner(GetRow().target) || HasLinkToOwner();
    return *m_isAddressedToShownUser;
}

bool CInfo::HasLinkToOwner()
{
    const std::vector<CInfoLink>* links = GetLinks();
    return links
           && std::any_of(links->begin(), links->end(), [this](const CInfoLink& link) { return IsOwner(link.target); });
}

bool CInfo::IsTaughtByLogin() const
{
    const CCourse* course = m_owner.login.IsTeacher() ? GetCourse() : nullptr;
    return course && m_owner.login == CUserNoQObject{UserType::Teacher, course->teacher.GetID(), NoID};
}

bool CInfo::IsEditable()
{
    if (!IsVisibleForUser() || IsActivity())
        return false;
    if (m_owner.login != GetRow().creator && !IsTaughtByLogin())
        return false;
    return GetRow().target == m_owner.user || m_owner.IsShowOwn();
}

bool CInfo::mayLinkStudent()
{
    const CUserNoQObject& target = GetRow().target;
    const bool mayHaveStudents = target.type == NoID || target.IsStudent() || HasSeveralTargets();
    return mayHaveStudents && m_owner.login.IsTeacher() && m_owner.IsShowOwn() && IsEditable();
}

bool CInfo::HasError()
{
    return HasErrorIn(*CZadeveData::GetCurrent()->GetInfos());
}

bool CInfo::HasErrorIn(CInfos& agenda)
{
    if (agenda.HasCoveringActivity(this))
        return true;
    if (GetRow().courseHour.IsNone())
        return false;
    const CCourse* course = ResolveCourse();
    if (course && course->Contains(GetStart()))
        return !course->IsValidOn(GetStart());
    const bool isTeachersOwnNote = GetRow().target.IsTeacher() && m_owner.user == GetRow().creator;
    return !isTeachersOwnNote;
}

bool CInfo::CoversHour(CHour* hour)
{
    if (hour->GetCourseHourRef().IsNone() && !hour->GetCourseHour())
        return false;
    return CoversTime(hour->GetStart(), hour->GetEnd()) && CoversCourse(hour->GetCourse(), hour->GetStart());
}

bool CInfo::CoversInfo(CInfo* other)
{
    if (other->GetRow().courseHour.IsNone())
        return false;
    return CoversTime(other->GetStart(), other->GetEnd()) && CoversCourse(other->GetCourse(), other->GetStart());
}

bool CInfo::CoversTime(const COleDateTime& start, const COleDateTime& end) const
{
    const bool takesPlace = IsActivity() && !IsDeleted() && !m_isWithdrawn;
    return takesPlace && GetOverrideFrom() <= start && end <= GetOverrideTo();
}

bool CInfo::CoversCourse(const CCourse* course, const COleDateTime& start)
{
    if (!m_owner.user.IsTeacher())
        return true;
    if (!course || course->GetCourseClasses().isEmpty())
        return IsAddressedToShownUser();
    // Lessons take place as long as one of their classes isn't at the activity.
    const QList<CKwotelClass*>& classes =
        CZadeveData::GetCurrent()->GetKwotelClassesOfYear(SchoolYearOfDate(start.GetDate()));
    return std::all_of(classes.cbegin(), classes.cend(), [&](const CKwotelClass* kwotelClass) {
        return !course->HasClassAbbreviation(kwotelClass->abbreviation) || IsLinkedToKwotelClass(kwotelClass->id);
    });
}

bool CInfo::IsLinkedToKwotelClass(int id)
{
    const CUserNoQObject target{UserType::KwotelClass, id, NoID};
    const std::vector<CInfoLink>* links = GetLinks();
    return links
           && std::any_of(links->begin(), links->end(), [&](const CInfoLink& link) { return link.target == target; });
}

std::unique_ptr<CInfo> CreateInfo()
{
    const CInfoOwner owner(*CZadeveData::GetCurrent()->GetShowedUser());
    auto info = std::make_unique<CInfo>(owner);
    info->RawRow().globalID = CGuid::New();
    info->RawRow().creator = owner.login;
    if (!owner.IsShowOwn())
        info->RawRow().target = owner.user;
    return info;
}

} // namespace Zadeve
