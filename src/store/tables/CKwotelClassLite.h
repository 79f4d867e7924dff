#pragma once

#include "model/backend/CKwotelClassBackend.h"
#include "store/rows/CTableLite.h"

class CKwotelClassLite : public Zadeve::CKwotelClassBackend,
                         public CTableLite<Zadeve::CKwotelClassRow, TableNumber::KwotelClass>
{
public:
    using CTableLite::CTableLite;

    void LoadKwotelClassesOfYear(int schoolYear, QList<Zadeve::CKwotelClass*>& classes,
        Zadeve::CObjectCache<Zadeve::CKwotelClass>& cache) override;
    QSet<int> IDsOfClasses(const QSet<Zadeve::CClass*>& classes, int firstYear, int lastYear) override;
    int FindClassOfKwotelClass(const Zadeve::CKwotelClass& kwotelClass, const QDate& date) override;

    // Returns false and leaves the row untouched when the id is unknown.
    bool ReadById(int id, Zadeve::CKwotelClassRow& row);

    // The condition that a row of Class belongs to a grade-book class: its abbreviation is the same, or continues with
    // a "$". The argument is an SQL expression for the grade-book class's abbreviation.
    static QString BelongsToClause(const QString& abbreviation);
};
