#pragma once

#include "store/rows/CTableLite.h"

// Tables of which the agenda needs nothing but their rows.
using CClassLite = CTableLite<Zadeve::CClassRow, TableNumber::Class>;
using CCourseLite = CTableLite<Zadeve::CCourseTable, TableNumber::Course>;
using CCourseRoomLite = CTableLite<Zadeve::CCourseRoomItem, TableNumber::CourseRoom>;
using CRoomLite = CTableLite<Zadeve::CRoomRow, TableNumber::Room>;
using CSubjectLite = CTableLite<Zadeve::CSubjectRow, TableNumber::Subject>;
using CTeacherLite = CTableLite<Zadeve::CTeacherRow, TableNumber::Teacher>;
using CWeekTimeLite = CTableLite<Zadeve::CWeekTime, TableNumber::WeekTime>;
using CWeekTimeDayLite = CTableLite<Zadeve::CWeekTimeDay, TableNumber::WeekTimeDay>;
using CStudentCourseLite = CTableLite<Zadeve::CStudentCourse, TableNumber::StudentCourse>;
