#include "model/info/CInfoStudentTargetModelClass.h"

#include "model/info/CInfo.h"
#include "model/people/CKwotelClass.h"
#include "model/people/CStudent.h"

namespace Zadeve {

CInfoStudentTargetModelClass::CInfoStudentTargetModelClass(CKwotelClass* kwotelClass, CInfo* info,
    const CShownStudents& shownStudents, QObject* parent)
    : CInfoStudentGroupModel(info, kwotelClass->GetStudents(info->GetStart().GetDate()), parent),
      m_kwotelClass(kwotelClass)
{
    m_isPreferExpanded = !IsClassTarget() && OpenForTargets(*shownStudents);
    m_isPreferParentExpanded = m_isPreferExpanded || IsClassTarget();
}

Qt::CheckState CInfoStudentTargetModelClass::GetCheckState() const
{
    if (IsClassTarget())
        return Qt::Checked;
    return CountTargets() > 0 ? Qt::PartiallyChecked : Qt::Unchecked;
}

void CInfoStudentTargetModelClass::SetCheckState(Qt::CheckState state)
{
    if (state != Qt::PartiallyChecked)
        SetClassChecked(state == Qt::Checked);
}

QString CInfoStudentTargetModelClass::GetDisplayText(const CStudent& student) const
{
    return student.GetFullNameWithClass();
}

bool CInfoStudentTargetModelClass::IsStudentChecked(const CStudent& student) const
{
    return IsClassTarget() || IsTarget(student);
}

void CInfoStudentTargetModelClass::SetStudentChecked(const CStudent& student, bool isChecked)
{
    const Qt::CheckState before = GetCheckState();
    if (isChecked)
        m_info->AddTarget(UserType::Student, student.id);
    else
        m_info->RemoveTarget(UserType::Student, student.id);
    if (!isChecked && before == Qt::Checked)
        ReplaceClassByOthers(student);

    if (isChecked && CountTargets() == m_students.size())
        SetClassChecked(true);
    else if (GetCheckState() != before)
        Q_EMIT CheckedChanged();
}

void CInfoStudentTargetModelClass::ReplaceClassByOthers(const CStudent& student)
{
    m_info->RemoveTarget(UserType::KwotelClass, m_kwotelClass->id);
    for (const CStudent* other : m_students) {
        if (other->id != student.id)
            m_info->AddTarget(UserType::Student, other->id);
    }
}

bool CInfoStudentTargetModelClass::IsClassTarget() const
{
    return m_info->HasTarget(UserType::KwotelClass, m_kwotelClass->id);
}

void CInfoStudentTargetModelClass::SetClassChecked(bool isChecked)
{
    if (isChecked == IsClassTarget())
        return;
    RemoveAllTargets();
    if (isChecked)
        m_info->AddTarget(UserType::KwotelClass, m_kwotelClass->id);
    else
        m_info->RemoveTarget(UserType::KwotelClass, m_kwotelClass->id);
    TellAllChecks();
}

} // namespace Zadeve
