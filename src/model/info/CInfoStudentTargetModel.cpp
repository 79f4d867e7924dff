#include "model/info/CInfoStudentTargetModel.h"

#include "model/info/CInfoStudentTargetModelCourseClass.h"
#include "model/info/CInfoStudentTargetModelLeerjaars.h"
#include "model/people/CStudent.h"

namespace Zadeve {

CInfoStudentTargetModel::CInfoStudentTargetModel(CInfo* info, QObject* parent) : QObject(parent), m_info(info) {}

CInfoStudentTargetModelLeerjaars* CInfoStudentTargetModel::GetLeerjaars()
{
    if (!m_leerjaars)
        m_leerjaars = new CInfoStudentTargetModelLeerjaars(m_info, m_shownStudents, this);
    return m_leerjaars;
}

CInfoStudentTargetModelCourseClass* CInfoStudentTargetModel::getStudentsForCourseClass(CCourseClass* courseClass)
{
    return new CInfoStudentTargetModelCourseClass(courseClass, m_info, m_shownStudents);
}

bool CInfoStudentTargetModel::hasAndSetAlreadyShown(CStudent* student)
{
    if (!student || m_shownStudents->contains(student->id))
        return true;
    m_shownStudents->insert(student->id);
    return false;
}

} // namespace Zadeve
