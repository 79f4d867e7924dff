#include "store/tables/CKwotelClassLite.h"

#include "model/people/CClass.h"
#include "model/people/CKwotelClass.h"

using namespace Zadeve;

namespace {

QString SelectWhere(const QString& condition)
{
    return QStringLiteral("SELECT %1 FROM KwotelClass WHERE %2;")
        .arg(FindTable(TableNumber::KwotelClass)->GetColumnList(), condition);
}

} // namespace

QString CKwotelClassLite::BelongsToClause(const QString& abbreviation)
{
    return QStringLiteral("SUBSTR(Class.Abbreviation || '$', 1, LENGTH(%1) + 1) = %1 || '$'").arg(abbreviation);
}

void CKwotelClassLite::LoadKwotelClassesOfYear(int schoolYear, QList<CKwotelClass*>& classes,
    CObjectCache<CKwotelClass>& cache)
{
    if (schoolYear == -1)
        return;
    Select(SelectWhere(QStringLiteral("Schoolyear = ") + IntToText(schoolYear)));
    while (MoveNext() == ZnSqLite::Row) {
        CKwotelClass* held = cache.Find(GetID(0));
        if (!held) {
            auto made = std::make_unique<CKwotelClass>();
            ReadColumns<CKwotelClassRow>(*made);
            held = cache.Add(GetID(0), std::move(made));
        }
        classes.append(held);
    }
}

QSet<int> CKwotelClassLite::IDsOfClasses(const QSet<CClass*>& classes, int firstYear, int lastYear)
{
    QSet<int> ids;
    if (classes.isEmpty())
        return ids;
    QStringList parameters;
    ZnSqLite::CSqlValues values;
    for (const CClass* held : classes) {
        parameters.append(QStringLiteral("?"));
        values.AddText(StripDollarSuffix(held->abbreviation));
    }
    QString condition = QStringLiteral("Abbreviation IN (%1)").arg(parameters.join(QStringLiteral(", ")));
    if (firstYear != -1)
        condition += QStringLiteral(" AND Schoolyear >= ") + IntToText(firstYear);
    if (lastYear != -1)
        condition += QStringLiteral(" AND Schoolyear <= ") + IntToText(lastYear);
    Select(SelectWhere(condition), values);
    while (MoveNext() == ZnSqLite::Row)
        ids.insert(GetID(0));
    return ids;
}

int CKwotelClassLite::FindClassOfKwotelClass(const CKwotelClass& kwotelClass, const QDate& date)
{
    Select(QStringLiteral("SELECT ID FROM Class WHERE %1 AND %2 LIMIT 1;")
               .arg(BelongsToClause(QStringLiteral("?1")), ValidAtClause({}, StartOfDay(date))),
        ZnSqLite::CSqlValues().AddText(kwotelClass.abbreviation));
    return MoveNext() == ZnSqLite::Row ? GetID(0) : NoID;
}

bool CKwotelClassLite::ReadById(int id, CKwotelClassRow& row)
{
    Select(SelectWhere(QStringLiteral("ID = ") + IDToText(id)));
    if (MoveNext() != ZnSqLite::Row)
        return false;
    ReadColumns(row);
    return true;
}
