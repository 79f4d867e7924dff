#include "store/tables/CUserStudentLite.h"

#include "model/memory/CZadeveData.h"

using namespace Zadeve;

void CUserStudentLite::LoadStudentsOfUser(QList<CStudent*>& students, const CUserNoQObject& user)
{
    if (!user.IsUser())
        return;
    Select(QStringLiteral(
        "SELECT UserStudent.Student FROM UserStudent"
        " INNER JOIN Student ON Student.ID = UserStudent.Student AND (Student.ValidTo IS NULL OR %1 <= Student.ValidTo)"
        " WHERE UserStudent.User = %2 AND (UserStudent.Options & %3) = 0;")
               .arg(DateTimeToSql(StartOfDay(QDate::currentDate())), IDToText(user.id),
                   IntToText(CUserStudent::Hidden)));
    while (MoveNext() == ZnSqLite::Row) {
        if (CStudent* student = CZadeveData::GetCurrent()->GetStudent(GetID(0)))
            students.append(student);
    }
}
