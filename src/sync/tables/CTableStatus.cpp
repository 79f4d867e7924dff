#include "sync/tables/CTableStatus.h"

#include "store/tables/CAdvancedCourseLite.h"
#include "store/tables/CStudentClassLite.h"
#include "store/tables/CTableStatusLite.h"
#include "sync/tables/SyncTables.h"
#include "sync/tables/TableSource.h"

namespace {

// The kinds of owner that a status row can stand for. The numbers are stored in the database.
enum RowType {
    OfUser = 0,
    OfStudent = 1,
    OfTeacher = 2,
    OfKwotelClass = 3,
    OfCourse = 5,
};

constexpr int FirstMonthOfSchoolYear = 9;

} // namespace

COleDateTime SchoolYearStart(const COleDateTime& date)
{
    const QDate day = date.GetDate();
    return COleDateTime(
        QDate(day.month() >= FirstMonthOfSchoolYear ? day.year() : day.year() - 1, FirstMonthOfSchoolYear, 1));
}

CTableStatus::CTableStatus(CZadeveSqLiteDB& store, const Zadeve::CUserNoQObject& user,
    const COleDateTime& referenceDate)
    : m_store(store), m_user(user), m_referenceDate(referenceDate)
{
}

CTableStatusEntry& CTableStatus::GetEntry(Table table)
{
    const auto [place, isNew] = m_entries.try_emplace(table, table);
    if (isNew)
        ReadRows(place->second);
    return place->second;
}

void CTableStatus::ReadRows(CTableStatusEntry& entry)
{
    const TableSource* const source = FindTableSource(entry.GetTable());
    const int owners = source ? source->owners : 0;
    if (owners & TableSource::School)
        AddRow(entry, CTableStatusRow::WholeTable, Zadeve::NoID);
    if (owners & TableSource::User)
        AddUserRow(entry);
    if (owners & (TableSource::Courses | TableSource::RelatedCourses))
        AddCourseRows(entry, (owners & TableSource::RelatedCourses) != 0);
    if (owners & TableSource::KwotelClasses)
        AddKwotelClassRows(entry);
}

void CTableStatus::AddRow(CTableStatusEntry& entry, int type, int id)
{
    CTableStatusRow row;
    row.id = id;
    row.type = type;
    row.table = entry.GetTable();
    CTableStatusLite(&m_store).ReadTableStatus(row);
    entry.AddRow(row);
}

void CTableStatus::AddUserRow(CTableStatusEntry& entry)
{
    AddRow(entry, m_user.IsTeacher() ? OfTeacher : m_user.IsStudent() ? OfStudent : OfUser, m_user.id);
}

void CTableStatus::AddCourseRows(CTableStatusEntry& entry, bool related)
{
    QList<int> courses;
    CAdvancedCourseLite reader(&m_store);
    const COleDateTime from = SchoolYearStart(m_referenceDate);
    if (m_user.IsTeacher())
        reader.AppendTeacherFilter(m_user, courses, from, {}, related);
    else if (m_user.IsStudent())
        reader.AppendStudentClassJoin(m_user, courses, from, {}, related);
    for (const int course : courses)
        AddRow(entry, OfCourse, course);
}

void CTableStatus::AddKwotelClassRows(CTableStatusEntry& entry)
{
    if (!m_user.IsStudent())
        return;
    QList<int> classes;
    CStudentClassLite(&m_store).GetClassesOfStudent(m_user.id, classes, SchoolYearStart(m_referenceDate), {});
    for (const int kwotelClass : classes)
        AddRow(entry, OfKwotelClass, kwotelClass);
}

Zadeve::CValidItemDate CTableStatus::GetReadRange()
{
    Zadeve::CValidItemDate range;
    for (const Table table : SyncTableOrder) {
        const CTableStatusEntry& entry = GetEntry(table);
        if (entry.GetRows().empty())
            continue;
        if (entry.HasRowWith([](const CTableStatusRow& row) { return row.localLastReadDate.IsNull(); }))
            range.StartDayAfterEnd();
        else
            range.RestrictTo(entry.GetCommonWindow());
    }
    return range;
}
