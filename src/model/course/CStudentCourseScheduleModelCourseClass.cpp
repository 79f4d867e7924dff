#include "model/course/CStudentCourseScheduleModelCourseClass.h"

#include "model/course/CCourseClass.h"
#include "model/course/CStudentCourseScheduleModel.h"
#include "model/people/CStudent.h"

namespace Zadeve {

CStudentCourseScheduleModelCourseClass::CStudentCourseScheduleModelCourseClass(CStudentCourseScheduleModel* owner, CCourseClass* courseClass)
    : QAbstractListModel(owner), m_owner(owner), m_className(courseClass->GetAbbreviation())
{
    for (CStudent* student : courseClass->GetBaseStudents())
        m_entries.append({student, student->GetFullName(), false});
}

int CStudentCourseScheduleModelCourseClass::rowCount(const QModelIndex& parent) const
{
    return parent.isValid() ? 0 : m_entries.size();
}

QVariant CStudentCourseScheduleModelCourseClass::data(const QModelIndex&, int) const
{
    // BODY
    return {};
}

bool CStudentCourseScheduleModelCourseClass::setData(const QModelIndex&, const QVariant&, int)
{
    // BODY
    return false;
}

QHash<int, QByteArray> CStudentCourseScheduleModelCourseClass::roleNames() const
{
    return {{CheckState, "checkState"}, {Display, "display"}, {StudentID, "studentID"}};
}

void CStudentCourseScheduleModelCourseClass::SetCheckState(Qt::CheckState)
{
    // BODY
}

void CStudentCourseScheduleModelCourseClass::CheckAll()
{
    // BODY
}

void CStudentCourseScheduleModelCourseClass::CheckNone()
{
    // BODY
}

void CStudentCourseScheduleModelCourseClass::Refresh(const CStudentCourseScheduleBackend::Rows&)
{
    // BODY
}

} // namespace Zadeve
