#pragma once

#include "sample-school/school/SchoolPlan.h"

// The part of a class that follows a course: everybody, or those who chose its subject.
enum class Audience { Everybody, FirstChoice, SecondChoice };

// Generates the students. Each September a new group of 150 begins and the others move up a year, which decides who is
// in which class. An id holds the year in which a student began and the student's place in that group.
class People
{
public:
    struct Student
    {
        int id;
        QString name;
        QString firstName;
    };

    explicit People(const SchoolPlan& plan);

    static constexpr int YearsAtSchool = 6;

    Student StudentOf(int id) const;
    bool IsStudent(int id) const;

    // Returns the ids of the students who begin in a school year.
    QVector<int> Beginners(int schoolYear) const;

    // Returns the students of a class who belong to the audience, in the order of their names.
    QVector<Student> StudentsOf(int schoolClass, Audience audience, int schoolYear) const;

    // -1 when the student isn't at school in that year.
    int ClassOfStudent(int id, int schoolYear) const;

    static int FirstYearOf(int id) { return 2000 + id / 1000; }

    // True when a student of the class belongs to the audience.
    static bool IsAmong(Audience audience, int id);

private:
    QStringList m_firstNames;
    QStringList m_familyNames;
    QVector<QVector<int>> m_classesOfYear; // The classes of each year of study.
};
