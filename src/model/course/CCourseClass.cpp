#include "model/course/CCourseClass.h"

#include "model/backend/CBackendFactory.h"
#include "model/backend/CStudentBackend.h"
#include "model/base/ReadOnlyList.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CClass.h"
#include "model/people/CStudent.h"

namespace Zadeve {

namespace {

// The list that is returned for a class that the store doesn't know.
const QList<CStudent*> nobody;

} // namespace

CClass* CCourseClass::ResolveClass()
{
    m_class.SetID(item);
    return m_class.Get();
}

QString CCourseClass::GetAbbreviation()
{
    const CClass* held = ResolveClass();
    return held ? held->abbreviation : QCString();
}

const QList<CStudent*>& CCourseClass::GetStudentsOnDate(const QDate& date)
{
    if (!m_scheduledStudents.IsReadFor(date))
        ReloadScheduledStudents(date);
    return m_hasScheduledStudents ? m_scheduledStudents.students : GetBaseStudentsOnDate(date);
}

const QList<CStudent*>& CCourseClass::GetCurrentStudents()
{
    return GetStudentsOnDate(CZadeveData::GetCurrent()->GetCurrentDate().GetDate());
}

const QList<CStudent*>& CCourseClass::GetBaseStudents()
{
    return GetBaseStudentsOnDate(CZadeveData::GetCurrent()->GetCurrentDate().GetDate());
}

const QList<CStudent*>& CCourseClass::GetBaseStudentsOnDate(const QDate& date)
{
    if (HasOwnStudentList())
        return GetLinkedStudents(date);
    CClass* const held = ResolveClass();
    return held ? held->UpdateStudentsForDate(date) : nobody;
}

void CCourseClass::ReloadScheduledStudents(const QDate& date)
{
    const std::unique_ptr<CStudentBackend> backend = CreateStudentBackend();
    m_scheduledStudents.Begin(date);
    m_hasScheduledStudents = backend->HasCourseStudentList(course.GetID(), StartOfDay(date));
    if (!m_hasScheduledStudents)
        return;
    QList<CStudent*>& students = m_scheduledStudents.students;
    backend->LoadForCourseAndClass(*this, students, StartOfDay(date));
    TakeIntoClass(students);
    if (!HasOwnStudentList())
        return;
    const QList<CStudent*>& linked = GetLinkedStudents(date);
    const auto isUnlisted = [&linked](CStudent* student) { return !linked.contains(student); };
    students.erase(std::remove_if(students.begin(), students.end(), isUnlisted), students.end());
}

QQmlListProperty<CStudent> CCourseClass::GetQmlStudents()
{
    return MakeReadOnlyList(this, GetCurrentStudents());
}

const QList<CStudent*>& CCourseClass::GetLinkedStudents(const QDate& date)
{
    if (!m_linkedStudents.IsReadFor(date)) {
        m_linkedStudents.Begin(date);
        CreateStudentBackend()->LoadForCourseItem(*this, m_linkedStudents.students, StartOfDay(date));
        TakeIntoClass(m_linkedStudents.students);
    }
    return m_linkedStudents.students;
}

void CCourseClass::TakeIntoClass(const QList<CStudent*>& students)
{
    for (CStudent* student : students)
        student->schoolClass.SetObject(ResolveClass());
}

} // namespace Zadeve
