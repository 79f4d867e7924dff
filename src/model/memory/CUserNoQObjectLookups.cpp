#include "model/base/CUserNoQObject.h"

#include "model/memory/CZadeveData.h"
#include "model/people/CKwotelClass.h"
#include "model/people/CStudent.h"
#include "model/people/CTeacher.h"

namespace Zadeve {

QString CUserNoQObject::GetName() const
{
    if (type == UserType::KwotelClass) {
        const CKwotelClass* kwotelClass = FindKwotelClass(id);
        return kwotelClass ? kwotelClass->abbreviation : QCString();
    }
    if (const CStudent* student = GetStudent())
        return QStringLiteral("%1 %2").arg(student->firstName, student->name);
    const CTeacher* teacher = type == UserType::Teacher ? GetTeacher() : nullptr;
    return teacher ? teacher->name : QCString();
}

CTeacher* CUserNoQObject::GetTeacher() const
{
    CZadeveData* data = CZadeveData::GetCurrent();
    return data && IsTeacher() ? data->GetTeacher(id) : nullptr;
}

CStudent* CUserNoQObject::GetStudent() const
{
    return IsStudent() ? FindStudent(id) : nullptr;
}
CCourse* CUserNoQObject::GetCourse() const
{
    return IsCourse() ? FindCourse(id) : nullptr;
}

} // namespace Zadeve
