#include "model/absence/CAbsentRegistrationModel.h"

#include "model/absence/CAbsentTypes.h"
#include "model/backend/CAbsentRegistrationBackend.h"
#include "model/backend/CBackendFactory.h"
#include "model/backend/CSaveTransaction.h"
#include "model/backend/CStudentBackend.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/course/CCourseHour.h"
#include "model/people/CClass.h"
#include "model/people/CShowedUser.h"
#include "model/people/CStudent.h"
#include "model/store/CAgendaHost.h"
#include "model/store/CZadeveData.h"

#include <QSet>

namespace Zadeve {

CAbsentRegistrationModel::CAbsentRegistrationModel(CCourse* course, CCourseHour* courseHour, const COleDateTime& start, const COleDateTime& end, QObject* parent)
    : QAbstractListModel(parent), m_course(course), m_courseHour(courseHour), m_start(start), m_end(end)
{
    Reload();
}

int CAbsentRegistrationModel::rowCount(const QModelIndex& parent) const
{
    return parent.isValid() ? 0 : m_registrations.size();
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

QHash<int, QByteArray> CAbsentRegistrationModel::roleNames() const
{
    return {{Display, "display"}, {ModelData, "modelData"}};
}

void CAbsentRegistrationModel::update() { Reload(); }

void CAbsentRegistrationModel::setTypeForAll(CAbsentType* type)
{
    for (CAbsentRegistration* registration : qAsConst(m_registrations))
        registration->SetType(type);
}

bool CAbsentRegistrationModel::save()
{
    const std::unique_ptr<CSaveTransaction> transaction = BeginSave();
    const std::unique_ptr<CAbsentRegistrationBackend> backend = CreateAbsentRegistrationBackend();
    bool isAnyWritten = false;
    for (CAbsentRegistration* registration : qAsConst(m_registrations)) {
        CAbsentRegistrationRow& row = registration->RawRow();
        // Nothing was chosen for the student.
        if (row.type.IsNone())
            continue;
        if (row.globalID.IsNull())
            row.globalID = CGuid::New();
        if (!backend->WriteRow(*registration))
            return false;
        isAnyWritten = true;
    }
    if (!transaction->Commit())
        return false;
    if (isAnyWritten) {
        SetSubmitted();
        CAgendaHost::GetCurrent()->RequestUpload();
    }
    return true;
}

void CAbsentRegistrationModel::SetSubmitted()
{
    if (m_isSubmitted)
        return;
    m_isSubmitted = true;
    Q_EMIT IsSubmittedChanged();
}

void CAbsentRegistrationModel::SetTimes(const COleDateTime& start, const COleDateTime& end)
{
    m_start = start;
    m_end = end;
    if (!m_isSubmitted) {
        Reload();
        return;
    }
    for (CAbsentRegistration* registration : qAsConst(m_registrations)) {
        CAbsentRegistrationRow& row = registration->RawRow();
        if (row.registrationTime == start)
            continue;
        row.registrationTime = start;
        row.changedMode = ChangedMode::Changed;
    }
    save();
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
    if (m_course && CZadeveData::GetCurrent()->GetShowedUser()->IsTeacher()) {
        // One query for the lesson, in place of one for each student.
        CreateAbsentRegistrationBackend()->LoadList(*this, *m_course, m_start, m_end);
        QList<CAbsentRegistration*> stored = std::exchange(m_registrations, {});
        MergeStudents(FindStudents(), stored);
        for (CAbsentRegistration* unlisted : qAsConst(stored))
            DeleteQObject(unlisted);
    }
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
    if (std::none_of(classes.cbegin(), classes.cend(), [](const CCourseClass* courseClass) { return courseClass->HasOwnStudentList(); }))
        return;
    // A student's own class only tells which list showed him last, so the classes are asked.
    QList<CStudent*> members;
    for (CCourseClass* courseClass : classes) {
        if (courseClass->HasOwnStudentList())
            members += courseClass->GetBaseStudents();
        else if (CClass* whole = courseClass->ResolveClass())
            members += whole->UpdateStudentsForDate(m_start.GetDate());
    }
    const auto isGone = [&members](CStudent* student) { return !members.contains(student); };
    students.erase(std::remove_if(students.begin(), students.end(), isGone), students.end());
}

void CAbsentRegistrationModel::MergeStudents(const QList<CStudent*>& students, QList<CAbsentRegistration*>& stored)
{
    QSet<int> added;
    for (CStudent* student : students) {
        if (added.contains(student->id))
            continue;
        added.insert(student->id);
        const auto isOfStudent = [student](const CAbsentRegistration* registration) { return registration->GetRow().student.GetID() == student->id; };
        const auto found = std::find_if(stored.begin(), stored.end(), isOfStudent);
        if (found == stored.end()) {
            AppendRegistration(MakeRegistration(student));
            continue;
        }
        (*found)->RawRow().student = student;
        m_registrations.append(*found);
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
