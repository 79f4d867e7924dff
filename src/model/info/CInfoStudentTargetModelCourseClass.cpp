#include "model/info/CInfoStudentTargetModelCourseClass.h"

#include "model/course/CCourseClass.h"
#include "model/info/CInfo.h"
#include "model/people/CStudent.h"

namespace Zadeve {

CInfoStudentTargetModelCourseClass::CInfoStudentTargetModelCourseClass(CCourseClass* courseClass, CInfo* info,
    const CShownStudents& shownStudents, QObject* parent)
    : CInfoStudentGroupModel(info, courseClass->GetStudentsOnDate(info->GetStart().GetDate()), parent)
{
    m_checkState = StateOfTargets();
    m_isPreferExpanded = OpenForTargets(*shownStudents);
    m_isPreferParentExpanded = m_checkState == Qt::Checked;
}

Qt::CheckState CInfoStudentTargetModelCourseClass::StateOfTargets() const
{
    const int count = CountTargets();
    if (count == 0)
        return Qt::Unchecked;
    return count == m_students.size() ? Qt::Checked : Qt::PartiallyChecked;
}

void CInfoStudentTargetModelCourseClass::SetCheckState(Qt::CheckState state)
{
    if (state == m_checkState)
        return;
    if (state != Qt::PartiallyChecked) {
        SetAllChecked(state == Qt::Checked);
        return;
    }
    m_checkState = state;
    Q_EMIT CheckedChanged();
}

void CInfoStudentTargetModelCourseClass::SetAllChecked(bool isChecked)
{
    if (isChecked == (m_checkState == Qt::Checked))
        return;
    if (!isChecked)
        RemoveAllTargets();
    for (int i = 0; i < m_students.size() && isChecked; ++i)
        m_info->AddTarget(UserType::Student, m_students.at(i)->id);
    m_checkState = isChecked ? Qt::Checked : Qt::Unchecked;
    TellAllChecks();
}

QString CInfoStudentTargetModelCourseClass::GetDisplayText(const CStudent& student) const
{
    return student.GetFullName();
}

void CInfoStudentTargetModelCourseClass::SetStudentChecked(const CStudent& student, bool isChecked)
{
    if (isChecked)
        m_info->AddTarget(UserType::Student, student.id);
    else
        m_info->RemoveTarget(UserType::Student, student.id);
    const Qt::CheckState state = StateOfTargets();
    if (state == m_checkState)
        return;
    m_checkState = state;
    Q_EMIT CheckedChanged();
}

} // namespace Zadeve
