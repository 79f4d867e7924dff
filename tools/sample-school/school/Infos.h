#pragma once

#include "sample-school/school/SchoolTables.h"

#include <QHash>

#include <optional>
#include <vector>

// An info with its links to targets.
struct InfoEntry
{
    Row info;
    Rows links;
    // The row came with an upload. It may still change an info that the school has generated.
    bool isUploaded = false;
    bool isGenerated = true;
};

// Generates what the teachers have written in the agenda up to now: topics, homework and tests in their lessons, some
// weeks ahead, and the meetings and trips of the whole school.
class Infos
{
public:
    // The tables must outlive this object.
    explicit Infos(const SchoolTables& school);

    QVector<InfoEntry> OfCourse(const Timetable& timetable, const Timetable::Course& course) const;
    QVector<InfoEntry> Activities(int schoolYear) const;
    // Returns the links of all infos of that year, both of courses and of activities.
    Rows Links(int schoolYear) const;

    QString CategoryId(const QString& name) const { return m_categories.value(name); }
    bool IsPrivate(const QString& categoryId) const { return m_privateCategories.contains(categoryId); }

private:
    struct InfoText
    {
        QString subject;
        QString text;
        QString resource;
    };

    struct Activity
    {
        int every; // The activity recurs after this many weeks.
        int week;
        int firstDay; // The day of the week; Monday is 0.
        int lastDay;
        QPair<int, int> times;
        int yearOfStudy; // 0 for an activity of the teachers.
        QString category;
        QString text;
    };

    struct Lesson;
    struct Habit;
    static const Habit Habits[];

    void ReadActivities();
    static std::vector<Lesson> LessonsOf(const Timetable& timetable, const Timetable::Course& course);
    std::optional<InfoEntry> Write(const Lesson& lesson, const Habit& habit) const;
    InfoText FindText(const QString& category, const QString& subject, quint64 chance) const;
    void AimAtStudents(const Lesson& lesson, quint64 chance, InfoEntry& entry) const;
    InfoEntry Announce(const Activity& activity, int schoolYear, const QDate& monday) const;

    const SchoolTables& m_school;
    QHash<QString, QString> m_categories;      // The id of each category, by name.
    QStringList m_privateCategories;           // The ids of the private categories.
    QHash<QString, QVector<InfoText>> m_texts; // The texts of each category, by its name.
    QVector<Activity> m_activities;
};

// Returns an id of 32 hexadecimal digits, always the same for the same numbers.
QString GlobalId(quint64 a, quint64 b = 0, quint64 c = 0);
