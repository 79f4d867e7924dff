#pragma once

#include "model/backend/CKwotelClassBackend.h"
#include "store/rows/CTableLite.h"

class CKwotelClassLite : public Zadeve::CKwotelClassBackend, public CTableLite<Zadeve::CKwotelClassRow, TableNumber::KwotelClass>
{
public:
    using CTableLite::CTableLite;

    void LoadKwotelClassesOfYear(int schoolYear, QList<Zadeve::CKwotelClass*>& classes, Zadeve::CObjectCache<Zadeve::CKwotelClass>& cache) override;
    QSet<int> IDsOfClasses(const QSet<Zadeve::CClass*>& classes, int firstYear, int lastYear) override;
    int FindClassOfKwotelClass(const Zadeve::CKwotelClass& kwotelClass, const QDate& date) override;

    // False, and the record untouched, for an unknown id.
    bool ReadById(int id, Zadeve::CKwotelClassRow& row);

    // The condition that a row of Class belongs to the grade-book class with that
    // abbreviation, an SQL expression: the class has the same one, or "$" behind it.
    static QString BelongsToClause(const QString& abbreviation);
};
