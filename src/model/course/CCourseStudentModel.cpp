#include "model/course/CCourseStudentModel.h"

#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/people/CStudent.h"

namespace Zadeve {

CCourseStudentModel::CCourseStudentModel(CCourse* course) : QAbstractListModel(course), m_course(course) {}

int CCourseStudentModel::rowCount(const QModelIndex&) const
{
    // BODY
    return 0;
}

QVariant CCourseStudentModel::data(const QModelIndex&, int) const
{
    // BODY
    return {};
}

QHash<int, QByteArray> CCourseStudentModel::roleNames() const
{
    return {{Display, "display"}, {ModelData, "modelData"}, {StudentID, "studentID"}};
}

CStudent* CCourseStudentModel::StudentAt(int) const
{
    // BODY
    return nullptr;
}

} // namespace Zadeve
