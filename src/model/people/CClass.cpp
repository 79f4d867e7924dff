#include "model/people/CClass.h"

#include "model/backend/CBackendFactory.h"
#include "model/backend/CStudentBackend.h"
#include "model/people/CStudent.h"

namespace Zadeve {

QString StripDollarSuffix(const QString& abbreviation)
{
    return abbreviation.section('$', 0, 0);
}

QString CClass::GetShownAbbreviation() const
{
    QString shown = abbreviation;
    return shown.replace('$', ' ');
}

const QList<CStudent*>& CClass::UpdateStudentsForDate(const QDate& date)
{
    if (date != m_studentsDate) {
        m_students.clear();
        m_studentsDate = date;
    }
    if (m_students.isEmpty()) {
        const COleDateTime time = StartOfDay(date);
        CreateStudentBackend()->LoadForClassAbbreviation(abbreviation, m_students, time);
    }
    for (CStudent* student : qAsConst(m_students))
        student->schoolClass.SetObject(this);
    return m_students;
}

} // namespace Zadeve
