#include "model/info/CInfoStudentTargetModelCourseClass.h"

#include "model/course/CCourseClass.h"
#include "model/info/CInfo.h"
#include "model/people/CStudent.h"

namespace Zadeve {

CInfoStudentTargetModelCourseClass::CInfoStudentTargetModelCourseClass(CCourseClass* courseClass, CInfo* info, const CShownStudents&, QObject* parent)
    : CInfoStudentGroupModel(info, courseClass->GetStudentsOnDate(info->GetStart().GetDate()), parent)
{
    // BODY
}

void CInfoStudentTargetModelCourseClass::SetCheckState(Qt::CheckState)
{
    // BODY
}

QString CInfoStudentTargetModelCourseClass::GetDisplayText(const CStudent& student) const
{
    return student.GetFullName();
}

void CInfoStudentTargetModelCourseClass::SetStudentChecked(const CStudent&, bool)
{
    // BODY
}

} // namespace Zadeve
