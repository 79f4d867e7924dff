#pragma once

#include <QStringList>
#include <QVector>

// One row as it is sent: texts in the order of the table's columns, empty when missing.
struct Row
{
    QStringList values;
    QString changed; // stamp of the last change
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
    OptionsTable = 10, // no rows: the school's options and intervals
    KwotelClassTable = 11,
    RoomTable = 12,
    SubjectTable = 13,
    TeacherTable = 14,
    WeekTimeTable = 15,
    WeekTimeDayTable = 16,
    WeekTimeHourTable = 17,
    InfoLinkTable = 20,
    FilesTable = 21, // no rows: the report catalogue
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

// How a table travels: who asks for it, its names and columns, and what makes two rows
// the same one.
class Table
{
public:
    int number;
    QString connection;
    QString name;
    QString list;
    QString row;
    QStringList columns;
    QVector<QVector<int>> keys; // columns; a row replaces all that share one of them
    int from; // column of the first moment of a row, or -1
    int to;

    static const QVector<Table>& All();
    static const Table* Find(int number);
    static const Table* Find(const QString& name);

    int Column(const char* column) const { return columns.indexOf(column); }
    const QString& Value(const Row& values, const char* column) const { return values.values.at(Column(column)); }

    // One text for each key of the row that has no empty column.
    QStringList KeysOf(const Row& values) const;

    // Whether the row holds at some moment of the window; "0" leaves a side open.
    bool IsWithin(const Row& values, const QString& windowFrom, const QString& windowTo) const;
};
