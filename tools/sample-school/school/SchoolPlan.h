#pragma once

#include <QHash>
#include <QStringList>
#include <QVector>

// What the data folder tells about the school: who teaches what to whom, where and
// when lessons can be. Classes, teachers and rooms are known by their place in the
// lists; their ids are one more than that.
class SchoolPlan
{
public:
    struct Lesson
    {
        enum class Kind {
            Single,    // one subject
            TakeTurns, // two subjects, each every other week
            Choice     // two subjects at once, each for a part of the class
        };
        Kind kind = Kind::Single;
        QStringList subjects;
        bool together = false; // True when another class of the same year shares the lesson.
        int hours = 0;         // The number of hours a week.
    };

    struct Class
    {
        QString name;
        int year = 0;
        QVector<Lesson> lessons;
    };

    struct Teacher
    {
        QString abbreviation;
        QString name;
        int hours = 0;
        QStringList subjects;
    };

    struct Room
    {
        QString abbreviation;
        QString name;
        QStringList subjects; // Empty when the room serves any subject.
    };

    struct Hour
    {
        int weekHour = 0; // weekday * 256 + number, both from 0
        int from = 0;     // seconds after midnight
        int to = 0;
    };

    struct Day
    {
        QString name;
        QString abbreviation;
        QVector<Hour> hours;
    };

    // Throws std::runtime_error when a file is missing or can't be understood.
    explicit SchoolPlan(const QString& folder);

    const QString& Folder() const { return m_folder; }
    const QVector<Class>& Classes() const { return m_classes; }
    const QVector<Teacher>& Teachers() const { return m_teachers; }
    const QVector<Room>& Rooms() const { return m_rooms; } // The classes' own rooms come last.
    const QVector<Day>& Week() const { return m_week; }
    const QVector<Hour>& Hours() const { return m_hours; } // All lesson hours of the week.

    int SubjectId(const QString& name) const { return m_subjects.value(name); }
    QVector<int> ClassesOfYear(int year) const;
    int ClassRoom(int schoolClass) const { return m_rooms.size() - m_classes.size() + schoolClass; }

private:
    void ReadClasses();
    void ReadPeople();
    void ReadRooms();
    void ReadWeek();
    void ReadSubjects();

    QString m_folder;
    QVector<Class> m_classes;
    QVector<Teacher> m_teachers;
    QVector<Room> m_rooms;
    QVector<Day> m_week;
    QVector<Hour> m_hours;
    QHash<QString, int> m_subjects;
};

// Reads a text like "8:30-9:20" as seconds after midnight; gives two zeros when it doesn't hold two times.
QPair<int, int> ReadTimes(const QString& text);
