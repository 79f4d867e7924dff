#pragma once

#include "model/backend/CAdvancedScheduleBackend.h"
#include "store/rows/CLiteAccessor.h"

class CAdvancedScheduleLite : public Zadeve::CAdvancedScheduleBackend, public CLiteAccessor
{
public:
    using CLiteAccessor::CLiteAccessor;

    void LoadSchedule(const Zadeve::CCourseForUser& course, const COleDateTime& date, Zadeve::CCourseDays& days) override;

private:
    // The rooms on the date; narrows the hour's validity to them.
    void ReadRooms(Zadeve::CCourseHour& hour, int courseID, const COleDateTime& date);
};
