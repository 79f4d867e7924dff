#pragma once

#include "sample-school/school/Infos.h"
#include "sample-school/school/Person.h"

#include <QSet>

// A person whose agenda is asked for. The viewer knows the courses that the person gives or follows, and decides which
// infos the person may see.
class Viewer
{
public:
    struct CourseOfYear
    {
        const Timetable& timetable;
        const Timetable::Course& course;
    };

    // The school must outlive the viewer.
    Viewer(const SchoolTables& school, const Person& person);

    const Person& Who() const { return m_person; }
    const std::vector<CourseOfYear>& Courses() const { return m_courses; }

    bool MaySee(const InfoEntry& entry, const Infos& infos) const;
    // True for what a teacher wrote in one of the viewer's courses or outside all courses, whoever may see it now.
    bool MayHaveSeen(const InfoEntry& entry) const;

    // True when the user, creator or target named by the two texts is the viewer.
    bool Is(const QString& type, const QString& id) const;

    // True when a link of an info reaches the viewer, also through a class.
    bool IsLinked(const Row& link) const;

private:
    Person m_person;
    std::vector<CourseOfYear> m_courses;
    QSet<QString> m_scheduleIds;
    QSet<QString> m_kwotelClasses;
};
