#pragma once

#include "model/backend/CCourseScheduleBackend.h"
#include "store/rows/CTableLite.h"

class CCourseScheduleLite : public Zadeve::CCourseScheduleBackend,
                            public CTableLite<Zadeve::CCourseScheduleItem, TableNumber::CourseSchedule>
{
public:
    using CTableLite::CTableLite;

    std::unique_ptr<Zadeve::CCourseHour> LoadCourseHour(int id) override;
};
