#include "model/info/CInfoStudentTargetModelCourseClass.h"

#include "model/course/CCourseClass.h"
#include "model/info/CInfo.h"
#include "model/people/CStudent.h"

namespace Zadeve {

CInfoStudentTargetModelCourseClass::CInfoStudentTargetModelCourseClass(CCourseClass* courseClass, CInfo* info,
    const CShownStudents& shownStudents, QObject* parent)
    : CInfoStudentGroupModel(info, courseClass->GetStudentsOnDate(info->GetStart().GetDate()), parent)
{
    ReadTargets();
    m_isPreferExpanded = OpenForTargets(*shownStudents);
    m_isPreferParentExpanded = GetCheckState() == Qt::Checked;
}

QString CInfoStudentTargetModelCourseClass::GetDisplayText(const CStudent& student) const
{
    return student.GetFullName();
}

} // namespace Zadeve
