#include "model/info/CInfo.h"

#include "model/course/CCourseColor.h"
#include "model/info/CInfoColor.h"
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

QColor CInfo::GetColor() const { return m_infoColor ? m_infoColor->GetColor() : QColor(); }
COleDateTime CInfo::GetReadDate() const { return m_infoColor ? m_infoColor->GetRow().readDate : COleDateTime(); }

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
    // BODY
    return nullptr;
}

QString CInfo::GetExtraInfo()
{
    // BODY
    return {};
}

bool CInfo::IsVisibleForUser()
{
    // BODY
    return true;
}

bool CInfo::IsEditable()
{
    // BODY
    return false;
}

bool CInfo::mayLinkStudent()
{
    // BODY
    return false;
}

bool CInfo::HasError()
{
    // BODY
    return false;
}

bool CInfo::IsVisibleInSchedule(const CCoursesForUser&)
{
    // BODY
    return false;
}

bool CInfo::IsAddressedToShownUser()
{
    // BODY
    return false;
}

bool CInfo::CoversHour(CHour*)
{
    // BODY
    return false;
}

bool CInfo::CoversInfo(CInfo*)
{
    // BODY
    return false;
}

} // namespace Zadeve
