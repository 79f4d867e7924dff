#include "model/info/CInfoStudentTargetModelClass.h"

#include "model/info/CInfo.h"
#include "model/people/CKwotelClass.h"
#include "model/people/CStudent.h"

namespace Zadeve {

CInfoStudentTargetModelClass::CInfoStudentTargetModelClass(CKwotelClass* kwotelClass, CInfo* info, const CShownStudents&, QObject* parent)
    : CInfoStudentGroupModel(info, kwotelClass->GetStudents(info->GetStart().GetDate()), parent), m_kwotelClass(kwotelClass)
{
    // BODY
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

void CInfoStudentTargetModelClass::SetStudentChecked(const CStudent&, bool)
{
    // BODY
}

bool CInfoStudentTargetModelClass::IsClassTarget() const
{
    return m_info->HasTarget(UserType::KwotelClass, m_kwotelClass->id);
}

void CInfoStudentTargetModelClass::SetClassChecked(bool)
{
    // BODY
}

} // namespace Zadeve
