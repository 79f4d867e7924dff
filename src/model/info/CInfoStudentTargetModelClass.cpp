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
    ReadTargets();
    m_isPreferExpanded = !IsClassTarget() && OpenForTargets(*shownStudents);
    m_isPreferParentExpanded = m_isPreferExpanded || IsClassTarget();
}

QString CInfoStudentTargetModelClass::GetDisplayText(const CStudent& student) const
{
    return student.GetFullNameWithClass();
}

// A class can be a target before it has students.
Qt::CheckState CInfoStudentTargetModelClass::FindCheckState() const
{
    return IsClassTarget() ? Qt::Checked : CInfoStudentGroupModel::FindCheckState();
}

void CInfoStudentTargetModelClass::CheckStudent(const CStudent& student)
{
    CInfoStudentGroupModel::CheckStudent(student);
    if (GetCheckState() == Qt::Checked)
        CheckAll();
}

void CInfoStudentTargetModelClass::CheckAll()
{
    m_info->AddTarget(UserType::KwotelClass, m_kwotelClass->id);
    for (const CStudent* student : m_students) {
        if (IsTarget(*student))
            m_info->RemoveTarget(UserType::Student, student->id);
    }
}

void CInfoStudentTargetModelClass::UncheckAll()
{
    if (IsClassTarget())
        m_info->RemoveTarget(UserType::KwotelClass, m_kwotelClass->id);
    CInfoStudentGroupModel::UncheckAll();
}

bool CInfoStudentTargetModelClass::IsClassTarget() const
{
    return m_info->HasTarget(UserType::KwotelClass, m_kwotelClass->id);
}

} // namespace Zadeve
