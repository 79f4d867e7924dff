#include "store/tables/CStudentLite.h"

#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/course/CCourseHour.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CClass.h"
#include "model/people/CKwotelClass.h"
#include "model/people/CStudent.h"
#include "store/tables/CKwotelClassLite.h"

using namespace Zadeve;

namespace {

const CTable& Students()
{
    return *FindTable(TableNumber::Student);
}

QString OrderByName()
{
    return QStringLiteral("Student.Name COLLATE NOCASE, Student.FirstName COLLATE NOCASE");
}

} // namespace

void CStudentLite::LoadByName(const QString& source, const ZnSqLite::CSqlValues& values, QList<CStudent*>& students)
{
    RunStudentQuery(QStringLiteral("SELECT DISTINCT %1 FROM %2 ORDER BY %3;")
                        .arg(Students().GetQualifiedColumnList(), source, OrderByName()),
        values, students);
}

void CStudentLite::RunStudentQuery(const QString& sql, const ZnSqLite::CSqlValues& values, QList<CStudent*>& students)
{
    CObjectCache<CStudent>& cache = CZadeveData::GetCurrent()->GetStudents();
    const int classColumn = Students().columns.size();
    Select(sql, values);
    while (MoveNext() == ZnSqLite::Row) {
        CStudent* student = cache.Find(GetID(0));
        if (!student) {
            auto made = std::make_unique<CStudent>();
            ReadColumns<CStudentRow>(*made);
            student = cache.Add(GetID(0), std::move(made));
        }
        if (GetColumnCount() > classColumn && student->schoolClass.IsNone())
            student->schoolClass.SetID(GetID(classColumn));
        students.append(student);
    }
}

void CStudentLite::LoadOfKwotelClass(const CKwotelClass& kwotelClass, QList<CStudent*>& students,
    const COleDateTime& date)
{
    const QString source = QStringLiteral("StudentClass INNER JOIN Student ON Student.ID = StudentClass.Student"
                                          " WHERE StudentClass.KwotelClass = %1 AND %2 AND %3");
    LoadByName(source.arg(IDToText(kwotelClass.id), ValidAtClause(QStringLiteral("StudentClass"), date),
                   ValidAtClause(QStringLiteral("Student"), date)),
        {}, students);
}

void CStudentLite::LoadForClassAbbreviation(const QString& abbreviation, QList<CStudent*>& students,
    const COleDateTime& date)
{
    const CValidItemDate day(date, date);
    const QString source = QStringLiteral(
        "StudentClass INNER JOIN Student ON Student.ID = StudentClass.Student"
        " WHERE StudentClass.KwotelClass IN (SELECT ID FROM KwotelClass WHERE Abbreviation = ?1) AND %1 AND %2");
    LoadByName(source.arg(ValidRangeClause(QStringLiteral("StudentClass"), day),
                   ValidRangeClause(QStringLiteral("Student"), day)),
        ZnSqLite::CSqlValues().AddText(StripDollarSuffix(abbreviation)), students);
}

bool CStudentLite::HasCourseStudentList(int courseID, const COleDateTime& date)
{
    Select(QStringLiteral(
        "SELECT Student FROM StudentCourseSchedule WHERE Course = %1 AND CourseSchedule = 0 AND %2 LIMIT 1;")
               .arg(IDToText(courseID), ValidAtClause({}, StartOfDay(date))));
    return MoveNext() == ZnSqLite::Row;
}

void CStudentLite::LoadForCourseHour(const CCourse& course, const CCourseHour* hour, QList<CStudent*>& students,
    const COleDateTime& date)
{
    const COleDateTime day = StartOfDay(date);
    const QString sql =
        QStringLiteral("SELECT %1, Class.ID FROM StudentCourseSchedule"
                       " CROSS JOIN Student ON Student.ID = StudentCourseSchedule.Student"
                       " CROSS JOIN StudentClass ON StudentClass.Student = Student.ID AND %2"
                       " CROSS JOIN KwotelClass ON KwotelClass.ID = StudentClass.KwotelClass"
                       " CROSS JOIN Class ON %3 AND %4"
                       " WHERE StudentCourseSchedule.Course = %5 AND StudentCourseSchedule.CourseSchedule = %6 AND %7"
                       " GROUP BY Student.ID ORDER BY KwotelClass.Abbreviation, %8;");
    RunStudentQuery(sql.arg(Students().GetQualifiedColumnList(), ValidAtClause(QStringLiteral("StudentClass"), day),
                        CKwotelClassLite::BelongsToClause(QStringLiteral("KwotelClass.Abbreviation")),
                        ValidAtClause(QStringLiteral("Class"), day), IDToText(course.id),
                        IntToText(hour ? hour->id : 0), ValidAtClause(QStringLiteral("StudentCourseSchedule"), day),
                        OrderByName()),
        {}, students);
}

void CStudentLite::LoadForCourseAndClass(CCourseClass& courseClass, QList<CStudent*>& students,
    const COleDateTime& date)
{
    const COleDateTime day = StartOfDay(date);
    const QString source = QStringLiteral(
        "StudentCourseSchedule INNER JOIN Student ON Student.ID = StudentCourseSchedule.Student"
        " WHERE StudentCourseSchedule.Course = %1 AND %2"
        " AND Student.ID IN (SELECT StudentClass.Student FROM StudentClass"
        " WHERE StudentClass.KwotelClass IN (SELECT ID FROM KwotelClass WHERE Abbreviation = ?1) AND %3)");
    LoadByName(source.arg(IDToText(courseClass.course.GetID()),
                   ValidAtClause(QStringLiteral("StudentCourseSchedule"), day),
                   ValidAtClause(QStringLiteral("StudentClass"), day)),
        ZnSqLite::CSqlValues().AddText(StripDollarSuffix(courseClass.GetAbbreviation())), students);
}

void CStudentLite::LoadForCourseItem(const CCourseClass& courseClass, QList<CStudent*>& students,
    const COleDateTime& date)
{
    const QString source = QStringLiteral("StudentCourse INNER JOIN Student ON Student.ID = StudentCourse.Student"
                                          " WHERE StudentCourse.CourseItem = %1 AND %2");
    LoadByName(source.arg(IDToText(courseClass.id), ValidAtClause(QStringLiteral("StudentCourse"), date)), {},
        students);
}

void CStudentLite::LoadForCourse(const CCourse& course, QList<CStudent*>& students, const COleDateTime& date)
{
    const QString source = QStringLiteral("StudentCourse INNER JOIN Student ON Student.ID = StudentCourse.Student"
                                          " WHERE StudentCourse.Course = %1 AND %2");
    LoadByName(source.arg(IDToText(course.id), ValidAtClause(QStringLiteral("StudentCourse"), date)), {}, students);
}

void CStudentLite::LoadForCourseSchedule(const CCourse& course, QList<CStudent*>& students, const COleDateTime& date)
{
    const QString source =
        QStringLiteral("StudentCourseSchedule INNER JOIN Student ON Student.ID = StudentCourseSchedule.Student"
                       " WHERE StudentCourseSchedule.Course = %1 AND %2");
    LoadByName(
        source.arg(IDToText(course.id), ValidAtClause(QStringLiteral("StudentCourseSchedule"), StartOfDay(date))), {},
        students);
}

void CStudentLite::LoadAll(QList<CStudent*>& students)
{
    RunStudentQuery(QStringLiteral("SELECT %1 FROM Student;").arg(Students().GetColumnList()), {}, students);
}

bool CStudentLite::ReadStudent(int id, CStudentRow& row)
{
    Select(QStringLiteral("SELECT %1 FROM Student WHERE ID = %2;").arg(Students().GetColumnList(), IDToText(id)));
    if (MoveNext() != ZnSqLite::Row)
        return false;
    ReadColumns(row);
    return true;
}
