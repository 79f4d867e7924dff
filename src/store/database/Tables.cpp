#include "store/database/Tables.h"

#include "model/base/TableRows.h"

#include <algorithm>

using namespace Zadeve;

namespace {

// A column visitor that collects the names of a row's columns.
class CColumnNames
{
public:
    template<class Value> void ID(const char* name, const Value&) { Take(name); }
    template<class Value> void Ref(const char* name, const Value&) { Take(name); }
    template<class Value> void RefOrZero(const char* name, const Value&) { Take(name); }
    template<class Value> void ID64(const char* name, const Value&) { Take(name); }
    template<class Value> void Bits64(const char* name, const Value&) { Take(name); }
    template<class Value> void Int(const char* name, const Value&) { Take(name); }
    template<class Value> void IntOrMinusOne(const char* name, const Value&) { Take(name); }
    template<class Value> void Date(const char* name, const Value&) { Take(name); }
    template<class Value> void Text(const char* name, const Value&) { Take(name); }
    template<class Value> void Guid(const char* name, const Value&) { Take(name); }
    template<class Value> void Color(const char* name, const Value&) { Take(name); }
    void Validity(const CValidItemDate&)
    {
        Take("ValidFrom");
        Take("ValidTo");
    }

    QStringList names;

private:
    void Take(const char* name) { names.append(QString::fromLatin1(name)); }
};

QString Parameter(const CTable& table, const QString& column)
{
    return '?' + QString::number(table.columns.indexOf(column) + 1);
}

// The condition that finds the rows which a new row would replace, such as "(A = ?1 AND B = ?3) OR (C = ?2)".
QString SameRow(const CTable& table)
{
    QStringList keys;
    for (const QStringList& key : table.keys) {
        QStringList columns;
        for (const QString& column : key)
            columns.append(column + QStringLiteral(" = ") + Parameter(table, column));
        keys.append('(' + columns.join(QStringLiteral(" AND ")) + ')');
    }
    return keys.join(QStringLiteral(" OR "));
}

// A replaced row would go to the end of its table. The infos of a lesson and the default infos are read in the order of
// their rows, so a changed one stays where it is.
QString StayInPlace(const CTable& table)
{
    if (table.number != TableNumber::Info && table.number != TableNumber::DefaultInfo)
        return {};
    QStringList changes;
    for (const QString& column : table.columns)
        changes.append(column + QStringLiteral(" = excluded.") + column);
    return QStringLiteral(" ON CONFLICT DO UPDATE SET ") + changes.join(QStringLiteral(", "));
}

void MakeInsertTexts(CTable& table)
{
    QStringList parameters;
    for (const QString& column : table.columns)
        parameters.append(Parameter(table, column));
    const QString head = QStringLiteral("INSERT OR REPLACE INTO %1 (%2) ").arg(table.name, table.GetColumnList());
    const QString values = parameters.join(QStringLiteral(", "));
    const QString tail = StayInPlace(table) + ';';
    table.insert = head + QStringLiteral("VALUES (%1)").arg(values) + tail;
    if (table.IsUploaded()) {
        table.insertReceived =
            head
            + QStringLiteral("SELECT %1 WHERE NOT EXISTS (SELECT 1 FROM %2 WHERE (%3) AND ChangedMode IN (0, 1))")
                  .arg(values, table.name, SameRow(table))
            + tail;
    }
}

template<class Row>
CTable Describe(TableNumber number, const char* name, const std::vector<QStringList>& keys = {{"ID"}},
    const QStringList& ownerColumns = {})
{
    CColumnNames columns;
    const Row row;
    Row::VisitColumns(row, columns);
    CTable table{number, QString::fromLatin1(name), columns.names, keys, ownerColumns, {}, {}};
    MakeInsertTexts(table);
    return table;
}

std::vector<CTable> DescribeAll()
{
    const QStringList creator{"CreatorType", "Creator"};
    const QStringList user{"UserType", "User"};
    return {
        Describe<CStudentRow>(TableNumber::Student, "Student"),
        Describe<CStudentClassItem>(TableNumber::StudentClass, "StudentClass"),
        Describe<CClassRow>(TableNumber::Class, "Class"),
        Describe<CCourseTable>(TableNumber::Course, "Course"),
        Describe<CCourseItem>(TableNumber::CourseItem, "CourseItem"),
        Describe<CCourseRoomItem>(TableNumber::CourseRoom, "CourseRoom"),
        Describe<CCourseScheduleItem>(TableNumber::CourseSchedule, "CourseSchedule"),
        Describe<CInfoRow>(TableNumber::Info, "Info", {{"GlobalID"}}, creator),
        Describe<CInfoCategoryRow>(TableNumber::InfoCategory, "InfoCategory"),
        Describe<CKwotelClassRow>(TableNumber::KwotelClass, "KwotelClass"),
        Describe<CRoomRow>(TableNumber::Room, "Room"),
        Describe<CSubjectRow>(TableNumber::Subject, "Subject"),
        Describe<CTeacherRow>(TableNumber::Teacher, "Teacher"),
        Describe<CWeekTime>(TableNumber::WeekTime, "WeekTime"),
        Describe<CWeekTimeDay>(TableNumber::WeekTimeDay, "WeekTimeDay"),
        Describe<CWeekTimeHour>(TableNumber::WeekTimeHour, "WeekTimeHour"),
        Describe<CInfoLinkRow>(TableNumber::InfoLink, "InfoLink", {{"GlobalID"}}),
        Describe<CWeekCount>(TableNumber::WeekCount, "WeekCount"),
        Describe<CCurrentWeek>(TableNumber::CurrentWeek, "CurrentWeek"),
        Describe<CStudentCourse>(TableNumber::StudentCourse, "StudentCourse",
            {{"StudentChoice", "StudentClass", "Course"}}),
        Describe<CUserStudent>(TableNumber::UserStudent, "UserStudent"),
        Describe<CAbsentRegistrationRow>(TableNumber::AbsentRegistration, "AbsentRegistration",
            {{"GlobalID"}, {"Course", "Teacher", "Student", "RegistrationTime"}}),
        Describe<CAbsentTypeRow>(TableNumber::AbsentType, "AbsentType"),
        Describe<CStudentCourseSchedule>(TableNumber::StudentCourseSchedule, "StudentCourseSchedule",
            {{"Course", "CourseSchedule", "ValidFrom", "Student"}}),
        Describe<CInfoColorRow>(TableNumber::InfoColor, "InfoColor", {{"UserType", "User", "InfoID"}}, user),
        Describe<CCourseColorRow>(TableNumber::CourseColor, "CourseColor", {{"UserType", "User", "Course"}}, user),
        Describe<CDefaultInfoRow>(TableNumber::DefaultInfo, "DefaultInfo", {{"GlobalID"}}, creator),
    };
}

} // namespace

QString CTable::GetQualifiedColumnList() const
{
    return name + '.' + columns.join(QStringLiteral(", %1.").arg(name));
}

const std::vector<CTable>& GetTables()
{
    static const std::vector<CTable> tables = DescribeAll();
    return tables;
}

const CTable* FindTable(TableNumber number)
{
    const std::vector<CTable>& tables = GetTables();
    const auto found =
        std::find_if(tables.begin(), tables.end(), [number](const CTable& table) { return table.number == number; });
    return found == tables.end() ? nullptr : &*found;
}

QString GetTableName(TableNumber number)
{
    const CTable* table = FindTable(number);
    return table ? table->name : QString();
}
