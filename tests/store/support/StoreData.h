#pragma once

#include "model/people/CClass.h"
#include "model/people/CKwotelClass.h"
#include "model/people/CStudent.h"
#include "model/support/FakeAgenda.h"
#include "store/tables/CAdvancedCourseLite.h"
#include "store/tables/CKwotelClassLite.h"
#include "store/tables/CStudentLite.h"
#include "store/tables/CWeekTimeHourLite.h"
#include "store/tables/PlainTables.h"

// The in-memory store as the program makes it: what it lacks comes from the current
// database.
class StoreData : public FakeData
{
public:
    using FakeData::FakeData;

    void LoadAll()
    {
        CClassLite().LoadAll(GetClasses());
        CWeekTimeDayLite().LoadAll(GetWeekTimeDays());
        CWeekTimeHourLite().LoadAll(*this);
        LinkWeekTimeHours();
    }

protected:
    std::unique_ptr<Zadeve::CStudent> LoadStudent(int id) override
    {
        auto student = std::make_unique<Zadeve::CStudent>();
        return CStudentLite().ReadStudent(id, *student) ? std::move(student) : nullptr;
    }
    std::unique_ptr<Zadeve::CKwotelClass> LoadKwotelClass(int id) override
    {
        auto kwotelClass = std::make_unique<Zadeve::CKwotelClass>();
        return CKwotelClassLite().ReadById(id, *kwotelClass) ? std::move(kwotelClass) : nullptr;
    }
    Zadeve::CCourse* LoadCourse(int id, const COleDateTime& date) override
    {
        return CAdvancedCourseLite().GetCourse(id, date);
    }
};
