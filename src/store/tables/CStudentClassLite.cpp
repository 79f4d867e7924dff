#include "store/tables/CStudentClassLite.h"

std::optional<Zadeve::CStudentClassItem> CStudentClassLite::CurrentClassOfStudent(int studentID,
    const COleDateTime& date)
{
    Select(QStringLiteral("SELECT %1 FROM StudentClass WHERE Student = %2 AND ValidFrom <= %3"
                          " AND %3 <= ValidTo ORDER BY ValidFrom DESC LIMIT 1;")
               .arg(FindTable(TableNumber::StudentClass)->GetColumnList(), IDToText(studentID), DateTimeToSql(date)));
    std::optional<Zadeve::CStudentClassItem> membership;
    if (MoveNext() == ZnSqLite::Row)
        ReadColumns(membership.emplace());
    return membership;
}

void CStudentClassLite::GetClassesOfStudent(int studentID, QList<int>& classes, const COleDateTime& from,
    const COleDateTime& to)
{
    QString sql =
        QStringLiteral("SELECT DISTINCT KwotelClass FROM StudentClass WHERE Student = ") + IDToText(studentID);
    if (to.IsValid())
        sql += QStringLiteral(" AND ValidFrom <= ") + DateTimeToSql(to);
    if (from.IsValid())
        sql += QStringLiteral(" AND %1 <= ValidTo").arg(DateTimeToSql(from));
    Select(sql + ';');
    while (MoveNext() == ZnSqLite::Row)
        classes.append(GetID(0));
}
