#pragma once

#include "model/base/CObjectCache.h"

#include <QDate>
#include <QList>
#include <QSet>

namespace Zadeve {

class CClass;
class CKwotelClass;

// Links the classes of the grade book to those of the timetable, which only their
// abbreviations do.
class CKwotelClassBackend
{
public:
    virtual ~CKwotelClassBackend() = default;

    // Appends the classes of a school year. Those that the cache lacks are made and kept
    // in it; the others come as they are.
    virtual void LoadKwotelClassesOfYear(int schoolYear, QList<CKwotelClass*>& classes, CObjectCache<CKwotelClass>& cache) = 0;

    // The ids of the grade-book classes that belong to these timetable classes. A first
    // or last year of -1 is open.
    virtual QSet<int> IDsOfClasses(const QSet<CClass*>& classes, int firstYear, int lastYear) = 0;
    QSet<int> IDsOfClassesOfYear(const QSet<CClass*>& classes, int schoolYear)
    {
        return IDsOfClasses(classes, schoolYear, schoolYear);
    }

    // The id of one timetable class that is valid on the day; NoID when there is none.
    virtual int FindClassOfKwotelClass(const CKwotelClass& kwotelClass, const QDate& date) = 0;
};

} // namespace Zadeve
