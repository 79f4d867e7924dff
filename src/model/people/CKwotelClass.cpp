#include "model/people/CKwotelClass.h"

#include "model/backend/CBackendFactory.h"
#include "model/backend/CKwotelClassBackend.h"
#include "model/backend/CStudentBackend.h"
#include "model/people/CStudent.h"

namespace Zadeve {

const QList<CStudent*>& CKwotelClass::GetStudents(const QDate& date)
{
    if (date != m_studentsDate) {
        m_students.clear();
        m_studentsDate = date;
    }
    if (m_students.isEmpty()) {
        const int schoolClass = CreateKwotelClassBackend()->FindClassOfKwotelClass(*this, date);
        CreateStudentBackend()->LoadOfKwotelClass(*this, m_students, StartOfDay(date));
        for (CStudent* student : qAsConst(m_students))
            student->schoolClass.SetID(schoolClass);
    }
    return m_students;
}

} // namespace Zadeve
