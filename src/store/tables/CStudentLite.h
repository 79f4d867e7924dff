#pragma once

#include "model/backend/CStudentBackend.h"
#include "store/rows/CTableLite.h"

class CStudentLite : public Zadeve::CStudentBackend, public CTableLite<Zadeve::CStudentRow, TableNumber::Student>
{
public:
    using CTableLite::CTableLite;

    void LoadOfKwotelClass(const Zadeve::CKwotelClass& kwotelClass, QList<Zadeve::CStudent*>& students,
        const COleDateTime& date) override;
    void LoadForClassAbbreviation(const QString& abbreviation, QList<Zadeve::CStudent*>& students,
        const COleDateTime& date) override;
    bool HasCourseStudentList(int courseID, const COleDateTime& date) override;
    void LoadForCourseHour(const Zadeve::CCourse& course, const Zadeve::CCourseHour* hour,
        QList<Zadeve::CStudent*>& students, const COleDateTime& date) override;
    void LoadForCourseAndClass(Zadeve::CCourseClass& courseClass, QList<Zadeve::CStudent*>& students,
        const COleDateTime& date) override;
    void LoadForCourseItem(const Zadeve::CCourseClass& courseClass, QList<Zadeve::CStudent*>& students,
        const COleDateTime& date) override;

    // Returns false and leaves the row untouched when the id is unknown.
    bool ReadStudent(int id, Zadeve::CStudentRow& row);
    // Appends the store's object of every student in the table.
    void LoadAll(QList<Zadeve::CStudent*>& students);
    // LoadForCourse reads the students whom the course lists by name, LoadForCourseSchedule those who were chosen for
    // it. Both ignore the students' classes.
    void LoadForCourse(const Zadeve::CCourse& course, QList<Zadeve::CStudent*>& students, const COleDateTime& date);
    void LoadForCourseSchedule(const Zadeve::CCourse& course, QList<Zadeve::CStudent*>& students,
        const COleDateTime& date);

private:
    // Reads students sorted by name. The source is the SQL that follows "FROM": the tables and the conditions.
    void LoadByName(const QString& source, const ZnSqLite::CSqlValues& values, QList<Zadeve::CStudent*>& students);
    // Appends the in-memory store's object for each row. When a class id follows the student's columns, a student who
    // has no class gets that one.
    void RunStudentQuery(const QString& sql, const ZnSqLite::CSqlValues& values, QList<Zadeve::CStudent*>& students);
};
