#pragma once

#include "model/backend/CStudentBackend.h"
#include "store/rows/CTableLite.h"

class CStudentLite : public Zadeve::CStudentBackend, public CTableLite<Zadeve::CStudentRow, TableNumber::Student>
{
public:
    using CTableLite::CTableLite;

    void LoadOfKwotelClass(const Zadeve::CKwotelClass& kwotelClass, QList<Zadeve::CStudent*>& students, const COleDateTime& date) override;
    void LoadForClassAbbreviation(const QString& abbreviation, QList<Zadeve::CStudent*>& students, const COleDateTime& date) override;
    bool HasCourseStudentList(int courseID, const COleDateTime& date) override;
    void LoadForCourseHour(const Zadeve::CCourse& course, const Zadeve::CCourseHour* hour, QList<Zadeve::CStudent*>& students, const COleDateTime& date) override;
    void LoadForCourseAndClass(Zadeve::CCourseClass& courseClass, QList<Zadeve::CStudent*>& students, const COleDateTime& date) override;
    void LoadForCourseItem(const Zadeve::CCourseClass& courseClass, QList<Zadeve::CStudent*>& students, const COleDateTime& date) override;

    // False, and the record untouched, for an unknown id.
    bool ReadStudent(int id, Zadeve::CStudentRow& row);
    // Appends the store's object of every student in the table.
    void LoadAll(QList<Zadeve::CStudent*>& students);
    // Those whom the course lists by name, and those chosen for it, whatever their class.
    void LoadForCourse(const Zadeve::CCourse& course, QList<Zadeve::CStudent*>& students, const COleDateTime& date);
    void LoadForCourseSchedule(const Zadeve::CCourse& course, QList<Zadeve::CStudent*>& students, const COleDateTime& date);

private:
    // The students by name. The source is what follows "FROM": their table and those
    // that say who belongs to the list.
    void LoadByName(const QString& source, const ZnSqLite::CSqlValues& values, QList<Zadeve::CStudent*>& students);
    // Through the store's students. Behind a student's columns may stand his class, which
    // one gets who has none.
    void RunStudentQuery(const QString& sql, const ZnSqLite::CSqlValues& values, QList<Zadeve::CStudent*>& students);
};
