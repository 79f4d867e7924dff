#include "model/info/CInfoStudentGroupModel.h"

#include "model/info/CInfo.h"
#include "model/people/CStudent.h"

namespace Zadeve {

CInfoStudentGroupModel::CInfoStudentGroupModel(CInfo* info, const QList<CStudent*>& students, QObject* parent)
    : CListModel(parent, {Display, CheckState, ModelData}), m_info(info), m_students(students)
{
    AddRole(StudentID, "studentID");
}

int CInfoStudentGroupModel::CountRows() const
{
    return m_students.size();
}

QVariant CInfoStudentGroupModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    CStudent* const student = m_students.at(index.row());
    switch (role) {
    case Display: return GetDisplayText(*student);
    case CheckState: return IsStudentChecked(*student);
    case ModelData: return QVariant::fromValue(student);
    case StudentID: return student->id;
    default: return {};
    }
}

bool CInfoStudentGroupModel::setData(const QModelIndex& index, const QVariant& value, int role)
{
    if (role == CheckState && index.isValid() && value != data(index, role)) {
        SetStudentChecked(*m_students.at(index.row()), value.toBool());
        Q_EMIT dataChanged(index, index, {CheckState});
    }
    return CListModel::setData(index, value, role);
}

bool CInfoStudentGroupModel::IsTarget(const CStudent& student) const
{
    return m_info->HasTarget(UserType::Student, student.id);
}

int CInfoStudentGroupModel::CountTargets() const
{
    int count = 0;
    for (const CStudent* student : m_students)
        count += IsTarget(*student);
    return count;
}

void CInfoStudentGroupModel::RemoveAllTargets()
{
    for (const CStudent* student : m_students) {
        if (IsTarget(*student))
            m_info->RemoveTarget(UserType::Student, student->id);
    }
}

bool CInfoStudentGroupModel::OpenForTargets(QSet<int>& shownStudents) const
{
    const int before = shownStudents.size();
    for (const CStudent* student : m_students) {
        if (IsTarget(*student))
            shownStudents.insert(student->id);
    }
    return shownStudents.size() > before;
}

void CInfoStudentGroupModel::TellAllChecks()
{
    if (!m_students.isEmpty())
        Q_EMIT dataChanged(index(0), index(m_students.size() - 1), {CheckState});
    Q_EMIT CheckedChanged();
}

} // namespace Zadeve
