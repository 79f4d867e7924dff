#include "model/course/CCourseStudentModel.h"

#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/people/CStudent.h"

namespace Zadeve {

CCourseStudentModel::CCourseStudentModel(CCourse* course) : CListModel(course), m_course(course)
{
    AddRole(StudentID, "studentID");
}

int CCourseStudentModel::CountRows() const
{
    int count = 0;
    for (CCourseClass* courseClass : m_course->GetCourseClasses())
        count += courseClass->GetCurrentStudents().size();
    return count;
}

QVariant CCourseStudentModel::data(const QModelIndex& index, int role) const
{
    CStudent* const student = index.isValid() ? StudentAt(index.row()) : nullptr;
    if (!student)
        return {};
    switch (role) {
    case Display: return student->GetFullNameWithClass();
    case ModelData: return QVariant::fromValue(student);
    case StudentID: return student->id;
    default: return {};
    }
}

CStudent* CCourseStudentModel::StudentAt(int row) const
{
    for (CCourseClass* courseClass : m_course->GetCourseClasses()) {
        const QList<CStudent*>& students = courseClass->GetCurrentStudents();
        if (row < students.size())
            return students.at(row);
        row -= students.size();
    }
    return nullptr;
}

} // namespace Zadeve
