#pragma once

#include <QStringList>
#include <QVector>

// One row as it is sent: texts in the order of the table's columns, empty when missing.
struct Row
{
    QStringList values;
    QString changed; // The time stamp of the last change.
};
using Rows = QVector<Row>;

enum TableNumber {
    StudentTable = 1,
    StudentClassTable = 2,
    ClassTable = 3,
    CourseTable = 4,
    CourseItemTable = 5,
    CourseRoomTable = 6,
    CourseScheduleTable = 7,
    InfoTable = 8,
    InfoCategoryTable = 9,
    OptionsTable = 10, // Not a real table: asks for the school's options and intervals.
    KwotelClassTable = 11,
    RoomTable = 12,
    SubjectTable = 13,
    TeacherTable = 14,
    WeekTimeTable = 15,
    WeekTimeDayTable = 16,
    WeekTimeHourTable = 17,
    InfoLinkTable = 20,
    FilesTable = 21, // Not a real table: asks for the report catalogue.
    WeekCountTable = 33,
    CurrentWeekTable = 34,
    StudentCourseTable = 39,
    UserStudentTable = 50,
    AbsentRegistrationTable = 52,
    AbsentTypeTable = 53,
    StudentCourseScheduleTable = 58,
    InfoColorTable = 61,
    CourseColorTable = 62,
    DefaultInfoTable = 63
};

// Describes a table of the web service: the connection that serves it, its XML names, its columns and its keys.
class Table
{
public:
    int number;
    QString connection;
    QString name;
    QString list;
    QString row;
    QStringList columns;
    QVector<QVector<int>> keys; // The columns of each key. A row replaces all rows that share a key with it.
    int from;                   // The columns with a row's first and last moment; -1 when the table has none.
    int to;

    static const QVector<Table>& All();
    static const Table* Find(int number);
    static const Table* Find(const QString& name);

    int Column(const char* column) const { return columns.indexOf(column); }
    const QString& Value(const Row& values, const char* column) const { return values.values.at(Column(column)); }

    // Returns one text for each of the row's keys, but not for a key with an empty column.
    QStringList KeysOf(const Row& values) const;

    // True when the row is valid at some moment of the window; "0" leaves that side of the window open.
    bool IsWithin(const Row& values, const QString& windowFrom, const QString& windowTo) const;
};
