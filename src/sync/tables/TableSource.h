#pragma once

#include "model/base/TableNumber.h"

// Where the web service keeps a table, and for whom the planner notes what it has read of that table.
struct TableSource
{
    // The part of the web service that is asked. Each has its own request class and connection setting.
    enum class Place { Kwotel, Schedule, Zadeve };

    // The owners that get a status row of their own, as bits.
    enum Owner {
        School = 1,
        User = 2,
        Courses = 4,
        // The user's courses together with the courses that are related to them.
        RelatedCourses = 8,
        // The classes that a student is in.
        KwotelClasses = 16
    };

    TableNumber table;
    Place place;
    int owners;
};

// Returns null for a table that the web service doesn't have.
const TableSource* FindTableSource(TableNumber table);
