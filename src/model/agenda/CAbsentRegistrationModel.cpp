#include "model/agenda/CAbsentRegistrationModel.h"

#include "base/core/IsGuiThread.h"
#include "model/absence/CAbsentTypes.h"
#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/backend/CAbsentRegistrationBackend.h"
#include "model/backend/CBackendFactory.h"
#include "model/backend/CSaveTransaction.h"
#include "model/backend/CStudentBackend.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/course/CCourseHour.h"
#include "model/memory/CAgendaHost.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CShowedUser.h"
#include "model/people/CStudent.h"

#include <QSet>

#include <algorithm>
#include <utility>

namespace Zadeve {

namespace {

void SetTime(CAbsentRegistrationRow& row, const COleDateTime& time)
{
    row.registrationTime = time;
    row.changedMode = ChangedMode::Changed;
}

} // namespace

CAbsentRegistrationModel::CAbsentRegistrationModel(CCourse* course, CCourseHour* courseHour, const COleDateTime& start,
    const COleDateTime& end, CHour* hour)
    : CListModel(hour), m_course(course), m_courseHour(courseHour), m_hour(hour),
      m_isLesson(courseHour && courseHour->id != NoID), m_start(start), m_end(end),
      m_isPlacedByUser(hour && hour->IsPlacedByUser())
{
    Reload();
}

int CAbsentRegistrationModel::CountRows() const
{
    return m_registrations.size();
}

QVariant CAbsentRegistrationModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    CAbsentRegistration* const registration = m_registrations.at(index.row());
    const CStudent* student = registration->GetStudent();
    if (role == Display)
        return student ? student->GetFullNameWithClass() : QString();
    return role == ModelData ? QVariant::fromValue(registration) : QVariant();
}

void CAbsentRegistrationModel::update()
{
    Reload();
}

void CAbsentRegistrationModel::setTypeForAll(CAbsentType* type)
{
    for (CAbsentRegistration* registration : qAsConst(m_registrations))
        registration->SetType(type);
}

bool CAbsentRegistrationModel::save()
{
    const bool isNewTime = !m_isLesson && !IsStoredAt(m_start);
    if (isNewTime && !IsStartFree())
        return false;
    // Rows that a failed move left behind come along, also those of students who are no longer listed.
    const Registrations leftBehind = isNewTime ? LoadOwn() : Registrations();
    QList<CAbsentRegistration*> rows = MoveToStart(leftBehind);
    for (CAbsentRegistration* registration : qAsConst(m_registrations)) {
        if (isNewTime)
            SetTime(registration->RawRow(), m_start);
        // A registration without a type means that nothing was chosen for the student, so it isn't written.
        if (!registration->GetRow().type.IsNone())
            rows.append(registration);
    }
    return Write(rows);
}

bool CAbsentRegistrationModel::Write(const QList<CAbsentRegistration*>& registrations)
{
    Q_ASSERT(IsGuiThread());
    if (registrations.isEmpty())
        return true;
    const std::unique_ptr<CSaveTransaction> transaction = BeginSave();
    const std::unique_ptr<CAbsentRegistrationBackend> backend = CreateAbsentRegistrationBackend();
    for (CAbsentRegistration* registration : registrations) {
        CAbsentRegistrationRow& row = registration->RawRow();
        if (row.globalID.IsNull())
            row.globalID = CGuid::New();
        if (!backend->WriteRow(*registration))
            return false;
    }
    if (!transaction->Commit())
        return false;
    m_storedAt = m_start;
    SetSubmitted();
    CAgendaHost::GetCurrent()->RequestUpload();
    return true;
}

void CAbsentRegistrationModel::SetSubmitted()
{
    if (m_isSubmitted)
        return;
    m_isSubmitted = true;
    Q_EMIT IsSubmittedChanged();
}

bool CAbsentRegistrationModel::SetTimes(const COleDateTime& start, const COleDateTime& end)
{
    const bool isMove = start != m_start;
    const Registrations own = isMove ? LoadOwn() : Registrations();
    m_isPlacedByUser |= isMove;
    m_start = start;
    m_end = end;
    const bool mayMove = !own.empty() && IsStartFree();
    const bool isWritten = !mayMove || Write(MoveToStart(own));
    Reload();
    return isWritten;
}

QList<CAbsentRegistration*> CAbsentRegistrationModel::MoveToStart(const Registrations& registrations) const
{
    QList<CAbsentRegistration*> moved;
    for (const auto& registration : registrations) {
        SetTime(registration->RawRow(), m_start);
        moved.append(registration.get());
    }
    return moved;
}

bool CAbsentRegistrationModel::IsStartOfOtherHour() const
{
    CDay* const day = m_hour ? m_hour->GetDay() : nullptr;
    return day && day->IsAttendanceTimeTaken(*m_hour, m_start);
}

bool CAbsentRegistrationModel::IsStartFree()
{
    return !IsStartOfOtherHour() && LoadStored(m_start, m_start).empty();
}

CAbsentRegistrationModel::Registrations CAbsentRegistrationModel::LoadStored(const COleDateTime& from,
    const COleDateTime& to)
{
    // The backend appends to the model's own list, which is put aside meanwhile.
    QList<CAbsentRegistration*> list;
    list.swap(m_registrations);
    if (m_course)
        CreateAbsentRegistrationBackend()->LoadList(*this, *m_course, from, to);
    list.swap(m_registrations);
    return Registrations(list.cbegin(), list.cend());
}

CAbsentRegistrationModel::Registrations CAbsentRegistrationModel::LoadOwn()
{
    if (m_isLesson) {
        Registrations during = LoadStored(m_start, m_end);
        const auto isAtStart = [this](const auto& stored) { return stored->GetRow().registrationTime == m_start; };
        std::stable_partition(during.begin(), during.end(), isAtStart);
        return during;
    }
    if (!m_storedAt && (m_isPlacedByUser || IsStartOfOtherHour()))
        return {};
    const COleDateTime time = m_storedAt.value_or(m_start);
    Registrations own = LoadStored(time, time);
    m_storedAt = own.empty() ? std::nullopt : std::optional(time);
    return own;
}

void CAbsentRegistrationModel::AppendRegistration(std::unique_ptr<CAbsentRegistration> registration)
{
    registration->setParent(this);
    m_registrations.append(registration.release());
}

void CAbsentRegistrationModel::DropRegistrations()
{
    for (CAbsentRegistration* registration : qAsConst(m_registrations))
        DeleteQObject(registration);
    m_registrations.clear();
}

void CAbsentRegistrationModel::Reload()
{
    beginResetModel();
    DropRegistrations();
    if (m_course && CZadeveData::GetCurrent()->GetShowedUser()->IsTeacher())
        MergeStudents(FindStudents(), LoadOwn());
    endResetModel();
}

QList<CStudent*> CAbsentRegistrationModel::FindStudents() const
{
    QList<CStudent*> students = FindChosenStudents(m_courseHour);
    if (students.isEmpty() && m_courseHour)
        students = FindChosenStudents(nullptr);
    if (!students.isEmpty())
        return students;
    for (CCourseClass* courseClass : m_course->GetCourseClasses())
        students += courseClass->GetStudentsOnDate(m_start.GetDate());
    return students;
}

QList<CStudent*> CAbsentRegistrationModel::FindChosenStudents(const CCourseHour* hour) const
{
    QList<CStudent*> students;
    CreateStudentBackend()->LoadForCourseHour(*m_course, hour, students, m_start);
    if (!students.isEmpty())
        FilterStudents(students);
    return students;
}

void CAbsentRegistrationModel::FilterStudents(QList<CStudent*>& students) const
{
    const QList<CCourseClass*>& classes = m_course->GetCourseClasses();
    if (std::none_of(classes.cbegin(), classes.cend(),
            [](const CCourseClass* courseClass) { return courseClass->HasOwnStudentList(); }))
        return;
    // CStudent::schoolClass only tells which list showed the student last, so membership is asked of the classes.
    QList<CStudent*> members;
    for (CCourseClass* courseClass : classes)
        members += courseClass->GetBaseStudentsOnDate(m_start.GetDate());
    const auto isGone = [&members](CStudent* student) { return !members.contains(student); };
    students.erase(std::remove_if(students.begin(), students.end(), isGone), students.end());
}

void CAbsentRegistrationModel::MergeStudents(const QList<CStudent*>& students, Registrations stored)
{
    QSet<int> added;
    for (CStudent* student : students) {
        if (added.contains(student->id))
            continue;
        added.insert(student->id);
        const auto isOfStudent = [student](const auto& row) { return row->GetRow().student.GetID() == student->id; };
        const auto found = std::find_if(stored.begin(), stored.end(), isOfStudent);
        if (found == stored.end()) {
            AppendRegistration(MakeRegistration(student));
            continue;
        }
        CAbsentRegistrationRow& row = (*found)->RawRow();
        row.student = student;
        // Only what the user changes from here on is written again, also when the row wasn't uploaded yet.
        row.changedMode = ChangedMode::Sent;
        AppendRegistration(std::move(*found));
        stored.erase(found);
        SetSubmitted();
    }
    if (!m_isSubmitted)
        setTypeForAll(CZadeveData::GetCurrent()->GetAbsentTypes()->GetDefault());
}

std::unique_ptr<CAbsentRegistration> CAbsentRegistrationModel::MakeRegistration(CStudent* student) const
{
    auto registration = std::make_unique<CAbsentRegistration>();
    CAbsentRegistrationRow& row = registration->RawRow();
    row.student = student;
    row.course = m_course->id;
    row.scheduleID = m_course->scheduleID;
    row.teacher = CZadeveData::GetCurrent()->GetShowedUser()->GetKwotelID();
    row.registrationTime = m_start;
    return registration;
}

} // namespace Zadeve
