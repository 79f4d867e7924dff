#pragma once

#include "model/base/CObjectCache.h"

#include <QDate>
#include <QList>
#include <QSet>

namespace Zadeve {

class CClass;
class CKwotelClass;

// Relates the classes of the grade book (Kwotel) to those of the timetable. Only their abbreviations connect them.
class CKwotelClassBackend
{
public:
    virtual ~CKwotelClassBackend() = default;

    // Appends the classes of a school year. A class that the cache already has is reused; the others are added to it.
    virtual void LoadKwotelClassesOfYear(int schoolYear, QList<CKwotelClass*>& classes,
        CObjectCache<CKwotelClass>& cache) = 0;

    // The ids of the grade-book classes that belong to these timetable classes. A year of -1 means no bound.
    virtual QSet<int> IDsOfClasses(const QSet<CClass*>& classes, int firstYear, int lastYear) = 0;
    QSet<int> IDsOfClassesOfYear(const QSet<CClass*>& classes, int schoolYear)
    {
        return IDsOfClasses(classes, schoolYear, schoolYear);
    }

    // The id of a timetable class that belongs to the grade-book class on that day; NoID when there is none.
    virtual int FindClassOfKwotelClass(const CKwotelClass& kwotelClass, const QDate& date) = 0;
};

} // namespace Zadeve
