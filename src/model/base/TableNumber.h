#pragma once

#include <QMetaType>

// The synchronised tables, by the numbers that the web service and the table status
// know them by. Other numbers can arrive; they name no table here.
enum class TableNumber {
    None = 0,
    Student = 1,
    StudentClass = 2,
    Class = 3,
    Course = 4,
    CourseItem = 5,
    CourseRoom = 6,
    CourseSchedule = 7,
    Info = 8,
    InfoCategory = 9,
    // Delivers the school's options and the intervals of synchronising; no local table.
    Options = 10,
    KwotelClass = 11,
    Room = 12,
    Subject = 13,
    Teacher = 14,
    WeekTime = 15,
    WeekTimeDay = 16,
    WeekTimeHour = 17,
    InfoLink = 20,
    // Delivers files, among them the report catalogue; it has no local table.
    Files = 21,
    WeekCount = 33,
    CurrentWeek = 34,
    StudentCourse = 39,
    UserStudent = 50,
    AbsentRegistration = 52,
    AbsentType = 53,
    StudentCourseSchedule = 58,
    InfoColor = 61,
    CourseColor = 62,
    DefaultInfo = 63,
    Last = 63
};

Q_DECLARE_METATYPE(TableNumber)
