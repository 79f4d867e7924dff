#pragma once

#include "store/rows/CTableLite.h"

// Reads in which grade-book class a student is.
class CStudentClassLite : public CTableLite<Zadeve::CStudentClassItem, TableNumber::StudentClass>
{
public:
    using CTableLite::CTableLite;

    // The membership that is valid on the date and began last.
    std::optional<Zadeve::CStudentClassItem> CurrentClassOfStudent(int studentID, const COleDateTime& date);
    // Appends the grade-book classes of the student in the period; a null bound is open.
    void GetClassesOfStudent(int studentID, QList<int>& classes, const COleDateTime& from, const COleDateTime& to);
};
