#pragma once

#include "model/backend/CAdvancedScheduleBackend.h"
#include "store/rows/CLiteAccessor.h"

class CAdvancedScheduleLite : public Zadeve::CAdvancedScheduleBackend, public CLiteAccessor
{
public:
    using CLiteAccessor::CLiteAccessor;

    void LoadSchedule(const Zadeve::CCoursesForUser& courses, const COleDateTime& date, Zadeve::CCourseDays& days) override;

private:
    template<class Row> using CRowsByCourse = QHash<int, QList<Row>>;

    // The table has no index by course: one query reads the rows of all.
    template<class Row> CRowsByCourse<Row> ReadRows(TableNumber table, const QStringList& courseIDs);
};
