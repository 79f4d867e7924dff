#include "model/info/CInfoTable.h"

#include "model/backend/CBackendFactory.h"
#include "model/backend/CInfoBackend.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseHour.h"
#include "model/course/CourseVersions.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoCategory.h"
#include "model/info/CInfoUser.h"
#include "model/memory/AgendaThread.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CStudent.h"

#include <QRegularExpression>
#include <QSet>

namespace Zadeve {

namespace {

// Matches a web address and captures its scheme, its host and the rest.
const QRegularExpression& AddressPattern()
{
    static const QRegularExpression pattern(QStringLiteral("(http[s]?://)([^ \n\t/]*)(/?[^ \n\t]*)"));
    return pattern;
}

QString MakeLink(const QString& address, const QString& text)
{
    return QStringLiteral("<a href=\"%1\" target=\"_blank\" onclick=\"event.stopPropagation();\">%2</a>")
        .arg(address, text);
}

using Targets = QSet<QPair<int, int>>;

Targets LiveTargets(const std::vector<CInfoLink>& links)
{
    Targets targets;
    for (const CInfoLink& link : links) {
        if (link.IsLive())
            targets.insert({link.target.type, link.target.id});
    }
    return targets;
}

} // namespace

CInfoTable::CInfoTable(QObject* parent) : QObject(parent) {}
CInfoTable::~CInfoTable() = default;

void CInfoTable::Mark()
{
    Q_ASSERT(MayUseAgenda());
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
    QString html = m_row.text.toHtmlEscaped();
    if (!m_row.resource.isEmpty())
        return MakeLink(m_row.resource.toHtmlEscaped(), html);
    html.replace(AddressPattern(), MakeLink(QStringLiteral("\\1\\2\\3"), QStringLiteral("\\2")));
    return html.replace('\n', QStringLiteral("<br/>"));
}

bool CInfoTable::HasHTML() const
{
    return !m_row.resource.isEmpty() || m_row.text.contains(AddressPattern());
}

QString CInfoTable::GetFirstLink() const
{
    if (!m_row.resource.isEmpty())
        return m_row.resource.toHtmlEscaped();
    return AddressPattern().match(m_row.text.toHtmlEscaped()).captured();
}

CInfoCategory* CInfoTable::GetCategory() const
{
    return m_row.category.Get();
}
CCourseHour* CInfoTable::GetCourseHour() const
{
    return m_row.courseHour.Get();
}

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

CCourse* CInfoTable::ResolveCourse() const
{
    if (CCourse* const course = GetCourse())
        return course;
    const CCourseHour* const courseHour = GetCourseHour();
    const int id = courseHour ? courseHour->course.GetID() : m_row.target.IsCourse() ? m_row.target.id : NoID;
    return id == NoID ? nullptr : GetCourseVersion(id, m_row.start);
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

bool CInfoTable::HasTarget(int type, int id)
{
    if (type == m_row.target.type)
        return id == m_row.target.id;
    if (!HasSeveralTargets())
        return false;
    const CUserNoQObject target{type, id, NoID};
    const std::vector<CInfoLink>& links = *GetLinks();
    return std::any_of(links.begin(), links.end(),
        [&](const CInfoLink& link) { return link.IsLive() && link.target == target; });
}

void CInfoTable::AddTarget(int type, int id)
{
    if (HasTarget(type, id))
        return;
    if (!HasSeveralTargets()) {
        MakeLinks();
        AddLink(m_row.target);
        ChangeTarget({UserType::SeveralTargets, 0, NoID});
    }
    AddLink({type, id, NoID});
    Q_EMIT TargetsChanged();
}

void CInfoTable::AddLink(const CUserNoQObject& target)
{
    if (!target.IsTarget())
        return;
    CInfoLink& link = GetLinks()->emplace_back();
    link.globalID = CGuid::New();
    link.infoID = m_row.globalID;
    link.target = target;
    link.SetModified(true);
}

void CInfoTable::RemoveTarget(int type, int id)
{
    if (type == m_row.target.type) {
        if (id == m_row.target.id)
            ChangeTarget({});
    } else if (HasSeveralTargets()) {
        RemoveLinks({type, id, NoID});
    }
    Q_EMIT TargetsChanged();
}

void CInfoTable::RemoveLinks(const CUserNoQObject& target)
{
    bool isAnyLive = false;
    for (CInfoLink& link : *GetLinks()) {
        if (link.IsLive() && link.target == target) {
            link.deleted = COleDateTime::Now();
            link.changedMode = ChangedMode::Changed;
            link.SetModified(true);
        }
        isAnyLive |= link.IsLive();
    }
    if (!isAnyLive)
        ChangeTarget({});
}

QString CInfoTable::GetTargetNames()
{
    if (!HasSeveralTargets())
        return m_row.target.GetName();
    QStringList names;
    for (const CInfoLink& link : *GetLinks()) {
        if (link.IsLive())
            names.append(link.target.GetName());
    }
    return names.join(QStringLiteral(", "));
}

std::vector<CInfoLink>& CInfoTable::MakeLinks()
{
    if (!m_links)
        m_links.emplace();
    return *m_links;
}

bool CInfoTable::hasStudentTarget(CStudent* student)
{
    return student && HasTarget(UserType::Student, student->id);
}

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
    m_isChoosingTargets = false;
    SetModified(false);
}

void CInfoTable::SetCourse(CCourse* course)
{
    m_row.scheduleID = course->scheduleID;
    ChangeTarget({UserType::Course, course->id, NoID});
    Q_EMIT CourseChanged();
}

std::vector<CInfoLink>* CInfoTable::GetLinks()
{
    if (!m_links && HasSeveralTargets()) {
        m_links.emplace();
        CreateInfoBackend()->LoadLinks(*this);
    }
    return m_links ? &*m_links : nullptr;
}

void CInfoTable::CopyTargetsFrom(CInfo* source)
{
    const CUserNoQObject& target = source->GetRow().target;
    if (target.IsCourse()) {
        if (CCourse* course = GetCourse())
            SetCourse(course);
    } else if (source->HasSeveralTargets()) {
        SetTarget({});
        for (const CInfoLink& link : *source->GetLinks()) {
            if (link.IsLive())
                AddTarget(link.target.type, link.target.id);
        }
    } else if (target.IsTarget()) {
        SetTarget(target);
        Q_EMIT TargetsChanged();
    }
}

void CInfoTable::CopyFrom(CInfo* fresh)
{
    CInfoRow row = fresh->GetRow();
    row.creator = m_row.creator;
    row.target = m_row.target;
    const CInfoRow previous = std::exchange(m_row, row);

    if (row.category != previous.category)
        Q_EMIT CategoryChanged();
    if (row.text != previous.text)
        Q_EMIT TextChanged();
    const bool isStartNew = row.start != previous.start;
    const bool isEndNew = row.end != previous.end;
    if (isStartNew)
        Q_EMIT StartChanged(previous.start.GetQDateTime());
    if (isEndNew)
        Q_EMIT EndChanged();
    if (row.overrideFrom != previous.overrideFrom || (isStartNew && row.overrideFrom.IsNull()))
        Q_EMIT OverrideFromChanged();
    if (row.overrideTo != previous.overrideTo || (isEndNew && row.overrideTo.IsNull()))
        Q_EMIT OverrideToChanged();
    if (row.deleted != previous.deleted)
        Q_EMIT DeletedChanged();

    CopyTargetFrom(*fresh);
    m_row.changedMode = row.changedMode;
    SetModified(fresh->IsModified());
}

void CInfoTable::CopyTargetFrom(CInfoTable& fresh)
{
    const auto isModified = [](const CInfoLink& link) { return link.IsModified(); };
    if (m_links && std::any_of(m_links->begin(), m_links->end(), isModified))
        return;
    bool isNew = fresh.m_row.target != m_row.target;
    if (!isNew && m_links && HasSeveralTargets())
        isNew = LiveTargets(*m_links) != LiveTargets(*fresh.GetLinks());
    if (!isNew)
        return;
    m_links = fresh.m_links;
    ChangeTarget(fresh.m_row.target);
    Q_EMIT TargetsChanged();
}

} // namespace Zadeve
