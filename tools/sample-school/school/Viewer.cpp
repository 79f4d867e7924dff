#include "sample-school/school/Viewer.h"

#include <algorithm>

namespace {

constexpr int NoType = 0x7fffffff;

// Older records write a teacher as type 0.
int TypeOf(const QString& text)
{
    if (text.isEmpty())
        return NoType;
    return text == "0" ? TeacherType : text.toInt();
}

} // namespace

Viewer::Viewer(const SchoolTables& school, const Person& person) : m_person(person)
{
    for (const int year : school.KnownYears()) {
        const Timetable& timetable = school.TimetableOf(year);
        const int ownClass = person.IsStudent() ? school.Students().ClassOfStudent(person.id, year) : -1;
        for (const Timetable::Course& course : timetable.Courses()) {
            const bool gives = person.IsTeacher() && course.teacher + 1 == person.id;
            const bool follows = course.classes.contains(ownClass) && People::IsAmong(course.audience, person.id);
            if (!gives && !follows)
                continue;
            m_courses.push_back({timetable, course});
            m_scheduleIds.insert(QString::number(course.scheduleId));
            for (const int schoolClass : gives ? course.classes : QVector<int>{ownClass})
                m_kwotelClasses.insert(QString::number(SchoolTables::KwotelClassId(schoolClass, year)));
        }
    }
}

bool Viewer::Is(const QString& type, const QString& id) const
{
    return !id.isEmpty() && TypeOf(type) == m_person.type && id.toInt() == m_person.id;
}

bool Viewer::MaySee(const InfoEntry& entry, const Infos& infos) const
{
    static const Table& table = *Table::Find(InfoTable);
    const auto value = [&](const char* column) { return table.Value(entry.info, column); };

    if (Is(value("CreatorType"), value("Creator")) || Is(value("TargetType"), value("Target")))
        return true;
    const bool isPrivate = infos.IsPrivate(value("Category"));
    switch (TypeOf(value("TargetType"))) {
    case NoType:
    case CourseType:
        return !isPrivate && TypeOf(value("CreatorType")) == TeacherType && m_scheduleIds.contains(value("ScheduleID"));
    case SeveralTargetsType:
        return std::any_of(entry.links.begin(), entry.links.end(), [&](const Row& link) { return IsLinked(link); });
    case TeacherType: return !isPrivate && m_person.IsTeacher() && value("Target").isEmpty();
    default: return false;
    }
}

bool Viewer::MayHaveSeen(const InfoEntry& entry) const
{
    const Table& table = *Table::Find(InfoTable);
    const QString& scheduleId = table.Value(entry.info, "ScheduleID");
    return TypeOf(table.Value(entry.info, "CreatorType")) == TeacherType
           && (scheduleId.isEmpty() || m_scheduleIds.contains(scheduleId));
}

bool Viewer::IsLinked(const Row& link) const
{
    static const Table& table = *Table::Find(InfoLinkTable);
    const QString& type = table.Value(link, "TargetType");
    const QString& target = table.Value(link, "Target");
    if (!table.Value(link, "Deleted").isEmpty())
        return false;
    return Is(type, target) || (TypeOf(type) == KwotelClassType && m_kwotelClasses.contains(target))
           || (TypeOf(type) == TeacherType && target.isEmpty() && m_person.IsTeacher());
}
