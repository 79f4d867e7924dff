#include "model/course/CCourseStudentModel.h"

#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/people/CStudent.h"

namespace Zadeve {

CCourseStudentModel::CCourseStudentModel(CCourse* course) : QAbstractListModel(course), m_course(course) {}

int CCourseStudentModel::rowCount(const QModelIndex& parent) const
{
    int count = 0;
    if (!parent.isValid()) {
        for (CCourseClass* courseClass : m_course->GetCourseClasses())
            count += courseClass->GetCurrentStudents().size();
    }
    return count;
}

QVariant CCourseStudentModel::data(const QModelIndex& index, int role) const
{
    CStudent* const student = index.isValid() ? StudentAt(index.row()) : nullptr;
    if (!student)
        return {};
    switch (role) {
    case Display:
        return student->GetFullNameWithClass();
    case ModelData:
        return QVariant::fromValue(student);
    case StudentID:
        return student->id;
    default:
        return {};
    }
}

QHash<int, QByteArray> CCourseStudentModel::roleNames() const
{
    return {{Display, "display"}, {ModelData, "modelData"}, {StudentID, "studentID"}};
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
