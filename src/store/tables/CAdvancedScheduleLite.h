#pragma once

#include "model/backend/CAdvancedScheduleBackend.h"
#include "store/rows/CLiteAccessor.h"

class CAdvancedScheduleLite : public Zadeve::CAdvancedScheduleBackend, public CLiteAccessor
{
public:
    using CLiteAccessor::CLiteAccessor;

    void LoadSchedule(const Zadeve::CCoursesForUser& courses, const COleDateTime& date,
        Zadeve::CCourseDays& days) override;

private:
    template<class Row> using CRowsByCourse = QHash<int, QList<Row>>;

    // Reads the rows of all the courses in one query, because the table has no index by course.
    template<class Row> CRowsByCourse<Row> ReadRows(TableNumber table, const QStringList& courseIDs);
};
