#include "model/course/CCourseClass.h"

#include "model/people/CClass.h"
#include "model/people/CStudent.h"
#include "model/store/CZadeveData.h"

namespace Zadeve {

namespace {

// For what has no class or no current store.
QList<CStudent*> nobody;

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

const QList<CStudent*>& CCourseClass::GetStudentsOnDate(const QDate&)
{
    // BODY
    return nobody;
}

const QList<CStudent*>& CCourseClass::GetCurrentStudents()
{
    return GetStudentsOnDate(CZadeveData::GetCurrent()->GetCurrentDate().GetDate());
}

const QList<CStudent*>& CCourseClass::GetBaseStudents()
{
    // BODY
    return nobody;
}

void CCourseClass::ReloadScheduledStudents(const QDate&)
{
    // BODY
}

QQmlListProperty<CStudent> CCourseClass::GetQmlStudents()
{
    return {this, const_cast<QList<CStudent*>*>(&GetCurrentStudents())};
}

const QList<CStudent*>& CCourseClass::GetLinkedStudents(const QDate&)
{
    // BODY
    return nobody;
}

} // namespace Zadeve
