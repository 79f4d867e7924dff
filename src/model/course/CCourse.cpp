#include "model/course/CCourse.h"

#include "model/base/ReadOnlyList.h"
#include "model/course/CCourseClass.h"
#include "model/course/CCourseStudentModel.h"
#include "model/people/CClass.h"
#include "model/people/CStudent.h"
#include "model/people/CSubject.h"
#include "model/people/CTeacher.h"

namespace Zadeve {

CTeacher* CCourse::GetTeacher() const
{
    return teacher.Get();
}
CSubject* CCourse::GetSubject() const
{
    return subject.Get();
}

void CCourse::AddCourseClass(std::unique_ptr<CCourseClass> courseClass)
{
    courseClass->setParent(this);
    m_courseClasses.append(courseClass.release());
}

QQmlListProperty<CCourseClass> CCourse::GetQmlCourseClasses()
{
    return MakeReadOnlyList(this, m_courseClasses);
}

CCourseStudentModel* CCourse::GetStudents()
{
    if (!m_students)
        m_students = new CCourseStudentModel(this);
    return m_students;
}

QString CCourse::GetClassNames() const
{
    QStringList names;
    for (CCourseClass* courseClass : m_courseClasses) {
        const CClass* held = courseClass->ResolveClass();
        names.append(held ? held->GetShownAbbreviation() : QString());
    }
    return names.join(QStringLiteral(", "));
}

bool CCourse::HasClass(int classID) const
{
    return std::any_of(m_courseClasses.cbegin(), m_courseClasses.cend(),
        [classID](CCourseClass* courseClass) { return courseClass->item == classID && courseClass->ResolveClass(); });
}

bool CCourse::HasClassAbbreviation(const QString& abbreviation) const
{
    return std::any_of(m_courseClasses.cbegin(), m_courseClasses.cend(), [&](CCourseClass* courseClass) {
        const CClass* held = courseClass->ResolveClass();
        return held && StripDollarSuffix(held->abbreviation) == abbreviation;
    });
}

bool CCourse::HasLinkedStudent(int studentID) const
{
    const auto isStudent = [studentID](const CStudent* student) { return student->id == studentID; };
    return std::any_of(m_courseClasses.cbegin(), m_courseClasses.cend(), [&](CCourseClass* courseClass) {
        if (!courseClass->HasOwnStudentList())
            return false;
        const QList<CStudent*>& students = courseClass->GetBaseStudents();
        return std::any_of(students.cbegin(), students.cend(), isStudent);
    });
}

bool CCourse::HasStudentOn(int studentID, const QDate& date) const
{
    return std::any_of(m_courseClasses.cbegin(), m_courseClasses.cend(), [&](CCourseClass* courseClass) {
        const QList<CStudent*>& students = courseClass->GetBaseStudentsOnDate(date);
        return std::any_of(students.cbegin(), students.cend(),
            [studentID](const CStudent* student) { return student->id == studentID; });
    });
}

bool CCourse::IsOtherTeachersCourse(const CUserNoQObject& user) const
{
    return user.IsTeacher() && user.GetTeacherID() != teacher.GetID();
}

void CCourse::ReloadStudents(const QDate& date)
{
    if (m_students)
        m_students->BeginReload();
    for (CCourseClass* courseClass : qAsConst(m_courseClasses))
        courseClass->ReloadScheduledStudents(date);
    if (m_students)
        m_students->EndReload();
}

} // namespace Zadeve
