#include "sample-school/school/Table.h"

#include <algorithm>

namespace {

struct Definition
{
    int number;
    const char* connection;
    const char* name;
    const char* list;
    const char* row;
    const char* columns;
    const char* keys; // Keys are separated by blanks, the columns of one key by "+".
};

constexpr Definition Definitions[] = {
    {StudentTable, "kwotel", "Student", "Students", "Student", "ID Name FirstName ValidFrom ValidTo", "ID"},
    {StudentClassTable, "kwotel", "StudentClass", "StudentClassItems", "StudentClass",
        "ID Student SerialNumber KwotelClass ValidFrom ValidTo", "ID"},
    {ClassTable, "schedule", "Class", "Items", "Class", "ID Abbreviation ValidFrom ValidTo", "ID"},
    {CourseTable, "schedule", "Course", "Courses", "Course",
        "ID ScheduleID Teacher Subject WeekOffset WeekFrequency Weeks ValidFrom ValidTo", "ID"},
    {CourseItemTable, "schedule", "CourseItem", "CourseItems", "CourseItem",
        "ID Course Item Classpart Options ValidFrom ValidTo", "ID"},
    {CourseRoomTable, "schedule", "CourseRoom", "CourseRooms", "CourseRoom", "ID Course Hour Room ValidFrom ValidTo",
        "ID"},
    {CourseScheduleTable, "schedule", "CourseSchedule", "CourseSchedules", "CourseSchedule",
        "ID Course Hour ValidFrom ValidTo", "ID"},
    {InfoTable, "zadeve", "Info", "Infos", "Info",
        "GlobalID CourseSchedule ScheduleID Opdracht Start End OverrideFrom OverrideTo Category Text "
        "CreatorType Creator TargetType Target Resource Deleted",
        "GlobalID"},
    {InfoCategoryTable, "zadeve", "InfoCategory", "InfoCategories", "Category",
        "ID Name Options Color Sequence Deleted", "ID"},
    {KwotelClassTable, "kwotel", "KwotelClass", "KwotelClasses", "KwotelClass",
        "ID Abbreviation Titularis Titularis2 Schoolyear Leerjaar", "ID"},
    {RoomTable, "schedule", "Room", "Items", "Room", "ID Abbreviation Name WeekTime ValidFrom ValidTo", "ID"},
    {SubjectTable, "schedule", "Subject", "Items", "Subject", "ID Abbreviation Name ValidFrom ValidTo", "ID"},
    {TeacherTable, "schedule", "Teacher", "Items", "Teacher", "ID Abbreviation Name ValidFrom ValidTo", "ID"},
    {WeekTimeTable, "schedule", "WeekTime", "WeekTimes", "WeekTime", "ID Name ValidFrom ValidTo", "ID"},
    {WeekTimeDayTable, "schedule", "WeekTimeDay", "WeekTimeDays", "WeekTimeDay",
        "ID WeekTime Name Abbreviation WeekDay ValidFrom ValidTo", "ID"},
    {WeekTimeHourTable, "schedule", "WeekTimeHour", "WeekTimeHours", "WeekTimeHour",
        "ID WeekTimeDay Name Abbreviation WeekHour SecondFrom SecondTo ValidFrom ValidTo", "ID"},
    {InfoLinkTable, "zadeve", "InfoLink", "InfoLinks", "InfoLink", "GlobalID InfoID TargetType Target Deleted",
        "GlobalID"},
    {WeekCountTable, "schedule", "WeekCount", "WeekCounts", "WeekCount", "ID Count ValidFrom ValidTo", "ID"},
    {CurrentWeekTable, "schedule", "CurrentWeek", "CurrentWeeks", "CurrentWeek",
        "ID WeekOffset ValidFrom ValidTo Deleted", "ID"},
    {StudentCourseTable, "zadeve", "StudentCourse", "StudentCourses", "StudentCourse",
        "StudentChoice StudentClass CourseItem Student Course ValidFrom ValidTo", "StudentChoice+StudentClass+Course"},
    {UserStudentTable, "kwotel", "UserStudent", "UserStudents", "UserStudent", "ID User Student RelationType Options",
        "ID"},
    {AbsentRegistrationTable, "kwotel", "AbsentRegistration", "AbsentRegistrations", "AbsentRegistration",
        "GlobalID Student Type Opdracht Course ScheduleID Teacher RegistrationTime",
        "GlobalID Course+Teacher+Student+RegistrationTime"},
    {AbsentTypeTable, "kwotel", "AbsentType", "AbsentTypes", "AbsentType", "ID State Name Deleted", "ID"},
    {StudentCourseScheduleTable, "zadeve", "StudentCourseSchedule", "StudentCourseSchedules", "StudentCourseSchedule",
        "Course CourseSchedule Student ValidFrom ValidTo", "Course+CourseSchedule+ValidFrom+Student"},
    {InfoColorTable, "zadeve", "InfoColor", "InfoColors", "InfoColor", "InfoID UserType User Color ReadDate",
        "UserType+User+InfoID"},
    {CourseColorTable, "zadeve", "CourseColor", "CourseColors", "CourseColor", "Course UserType User Color",
        "UserType+User+Course"},
    {DefaultInfoTable, "zadeve", "DefaultInfo", "DefaultInfos", "DefaultInfo",
        "GlobalID Category Text CreatorType Creator Deleted", "GlobalID"},
};

QStringList Words(const char* text)
{
    return QString::fromLatin1(text).split(' ');
}

int FirstColumnOf(const QStringList& columns, const char* names)
{
    for (const QString& name : Words(names)) {
        if (columns.contains(name))
            return columns.indexOf(name);
    }
    return -1;
}

Table Build(const Definition& definition)
{
    const QStringList columns = Words(definition.columns);
    QVector<QVector<int>> keys;
    for (const QString& key : Words(definition.keys)) {
        QVector<int> positions;
        for (const QString& column : key.split('+'))
            positions.append(columns.indexOf(column));
        keys.append(positions);
    }
    return {definition.number, definition.connection, definition.name, definition.list, definition.row, columns, keys,
        FirstColumnOf(columns, "ValidFrom Start RegistrationTime"),
        FirstColumnOf(columns, "ValidTo End RegistrationTime")};
}

template<class Test> const Table* FindTable(Test test)
{
    const QVector<Table>& tables = Table::All();
    const auto found = std::find_if(tables.begin(), tables.end(), test);
    return found == tables.end() ? nullptr : &*found;
}

} // namespace

const QVector<Table>& Table::All()
{
    static const QVector<Table> tables = [] {
        QVector<Table> built;
        for (const Definition& definition : Definitions)
            built.append(Build(definition));
        return built;
    }();
    return tables;
}

const Table* Table::Find(int number)
{
    return FindTable([&](const Table& table) { return table.number == number; });
}

const Table* Table::Find(const QString& name)
{
    return FindTable([&](const Table& table) { return table.name == name; });
}

QStringList Table::KeysOf(const Row& values) const
{
    QStringList texts;
    for (int i = 0; i < keys.size(); ++i) {
        QString text = QString::number(i);
        bool complete = true;
        for (const int column : keys.at(i)) {
            complete = complete && !values.values.at(column).isEmpty();
            text += '|' + values.values.at(column);
        }
        if (complete)
            texts.append(text);
    }
    return texts;
}

bool Table::IsWithin(const Row& values, const QString& windowFrom, const QString& windowTo) const
{
    if (from < 0)
        return true;
    const QString& first = values.values.at(from);
    const QString& last = values.values.at(to);
    return (windowFrom == "0" || last.isEmpty() || last >= windowFrom) && (windowTo == "0" || first <= windowTo);
}
