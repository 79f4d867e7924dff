#include "model/info/CInfoTable.h"

#include "model/course/CCourse.h"
#include "model/course/CCourseHour.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoCategory.h"
#include "model/info/CInfoUser.h"
#include "model/people/CStudent.h"
#include "model/store/CZadeveData.h"

namespace Zadeve {

CInfoTable::CInfoTable(QObject* parent) : QObject(parent) {}
CInfoTable::~CInfoTable() = default;

void CInfoTable::Mark()
{
    m_row.changedMode = ChangedMode::Changed;
    SetModified(true);
}

void CInfoTable::SetText(const QString& text)
{
    if (text == m_row.text)
        return;
    m_row.text = text;
    Mark();
    Q_EMIT TextChanged();
}

QString CInfoTable::GetTextHTML() const
{
    // BODY
    return {};
}

bool CInfoTable::HasHTML() const
{
    // BODY
    return false;
}

CInfoCategory* CInfoTable::GetCategory() const { return m_row.category.Get(); }
CCourseHour* CInfoTable::GetCourseHour() const { return m_row.courseHour.Get(); }

void CInfoTable::SetCategory(CInfoCategory* category)
{
    if (category == GetCategory())
        return;
    m_row.category = category;
    Mark();
    Q_EMIT CategoryChanged();
}

bool CInfoTable::IsActivity() const
{
    const CInfoCategory* category = GetCategory();
    return category && category->IsActivity();
}

CCourse* CInfoTable::GetCourse() const
{
    return CZadeveData::GetCurrent()->GetCourseBySchedule(m_row.scheduleID, m_row.start);
}

void CInfoTable::SetStart(const COleDateTime& start)
{
    if (start == m_row.start)
        return;
    const COleDateTime previous = m_row.start;
    m_row.start = start;
    Mark();
    Q_EMIT StartChanged(previous.GetQDateTime());
    if (m_row.overrideFrom.IsNull())
        Q_EMIT OverrideFromChanged();
}

void CInfoTable::SetEnd(const COleDateTime& end)
{
    if (end == m_row.end)
        return;
    m_row.end = end;
    Mark();
    Q_EMIT EndChanged();
    if (m_row.overrideTo.IsNull())
        Q_EMIT OverrideToChanged();
}

void CInfoTable::SetOverrideFrom(const COleDateTime& from)
{
    if (from == GetOverrideFrom())
        return;
    m_row.overrideFrom = from == m_row.start ? COleDateTime() : from;
    Mark();
    Q_EMIT OverrideFromChanged();
}

void CInfoTable::SetOverrideTo(const COleDateTime& to)
{
    if (to == GetOverrideTo())
        return;
    m_row.overrideTo = to == m_row.end ? COleDateTime() : to;
    Mark();
    Q_EMIT OverrideToChanged();
}

void CInfoTable::SetDeleted(bool deleted)
{
    if (deleted == IsDeleted())
        return;
    m_row.deleted = deleted ? COleDateTime::Now() : COleDateTime();
    Mark();
    Q_EMIT DeletedChanged();
}

CInfoUser* CInfoTable::GetCreator()
{
    if (!m_creator) {
        m_creator = new CInfoUser(this);
        m_creator->SetIdentity(m_row.creator);
    }
    return m_creator;
}

CInfoUser* CInfoTable::GetTarget()
{
    if (!m_target) {
        m_target = new CInfoUser(this);
        m_target->SetIdentity(m_row.target);
    }
    return m_target;
}

void CInfoTable::ChangeTarget(const CUserNoQObject& target)
{
    m_row.target = target;
    if (m_target)
        m_target->SetIdentity(target);
    Mark();
}

void CInfoTable::SetTarget(const CUserNoQObject& target)
{
    if (target != m_row.target)
        ChangeTarget(target);
}

bool CInfoTable::HasTarget(int, int)
{
    // BODY
    return false;
}

void CInfoTable::AddTarget(int, int)
{
    // BODY
}

void CInfoTable::RemoveTarget(int, int)
{
    // BODY
}

QString CInfoTable::GetTargetNames()
{
    // BODY
    return {};
}

std::vector<CInfoLink>& CInfoTable::MakeLinks()
{
    if (!m_links)
        m_links.emplace();
    return *m_links;
}

bool CInfoTable::hasStudentTarget(CStudent* student) { return student && HasTarget(UserType::Student, student->id); }

void CInfoTable::addStudentTarget(CStudent* student)
{
    if (student)
        AddTarget(UserType::Student, student->id);
}

void CInfoTable::removeStudentTarget(CStudent* student)
{
    if (student)
        RemoveTarget(UserType::Student, student->id);
}

void CInfoTable::Reset()
{
    CInfoRow empty;
    empty.globalID = m_row.globalID;
    empty.courseHour = m_row.courseHour;
    m_row = empty;
    m_links.reset();
    m_isEditing = false;
    SetModified(false);
}

void CInfoTable::SetCourse(CCourse*)
{
    // BODY
}

std::vector<CInfoLink>* CInfoTable::GetLinks()
{
    // BODY
    return nullptr;
}

void CInfoTable::CopyTargetsFrom(CInfo*)
{
    // BODY
}

void CInfoTable::CopyFrom(const CInfo*)
{
    // BODY
}

} // namespace Zadeve
