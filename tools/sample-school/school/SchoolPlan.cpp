#include "sample-school/school/SchoolPlan.h"

#include "sample-school/school/DataFile.h"

#include <QRegularExpression>
#include <QTime>

#include <stdexcept>

namespace {

[[noreturn]] void Misunderstood(const QString& text)
{
    throw std::runtime_error(("Not understood in the school's data: " + text).toStdString());
}

SchoolPlan::Lesson ReadLesson(const QString& text)
{
    using Kind = SchoolPlan::Lesson::Kind;
    static const QRegularExpression pattern(R"(^(.+?)(?: (/|of) (.+?))?( \+)? (\d+)$)");
    const QRegularExpressionMatch match = pattern.match(text.trimmed());
    if (!match.hasMatch())
        Misunderstood(text);
    SchoolPlan::Lesson lesson;
    lesson.subjects.append(match.captured(1));
    if (!match.captured(2).isEmpty()) {
        lesson.kind = match.captured(2) == "/" ? Kind::TakeTurns : Kind::Choice;
        lesson.subjects.append(match.captured(3));
    }
    lesson.together = !match.captured(4).isEmpty();
    lesson.hours = match.captured(5).toInt();
    return lesson;
}

int SecondOfDay(const QString& text)
{
    return QTime::fromString(text, "h:mm").msecsSinceStartOfDay() / 1000;
}

} // namespace

QPair<int, int> ReadTimes(const QString& text)
{
    const QStringList times = text.split('-');
    if (times.size() != 2)
        return {};
    return {SecondOfDay(times.at(0)), SecondOfDay(times.at(1))};
}

SchoolPlan::SchoolPlan(const QString& folder) : m_folder(folder)
{
    ReadSubjects();
    ReadClasses();
    ReadPeople();
    ReadRooms();
    ReadWeek();
}

QVector<int> SchoolPlan::ClassesOfYear(int year) const
{
    QVector<int> classes;
    for (int i = 0; i < m_classes.size(); ++i) {
        if (m_classes.at(i).year == year)
            classes.append(i);
    }
    return classes;
}

void SchoolPlan::ReadSubjects()
{
    const QVector<QStringList> records = ReadDataFile(m_folder + "/Subject.txt");
    for (int i = 1; i < records.size(); ++i)
        m_subjects.insert(records.at(i).value(2), records.at(i).value(0).toInt());
}

void SchoolPlan::ReadClasses()
{
    for (const QStringList& record : ReadDataFile(m_folder + "/classes.txt")) {
        QVector<Lesson> lessons;
        for (const QString& text : SplitList(record.value(1))) {
            lessons.append(ReadLesson(text));
            for (const QString& subject : lessons.last().subjects) {
                if (!m_subjects.contains(subject))
                    Misunderstood(subject);
            }
        }
        for (const QString& name : record.value(0).split(' '))
            m_classes.append({name, name.at(0).digitValue(), lessons});
    }
    std::stable_sort(m_classes.begin(), m_classes.end(),
        [](const Class& a, const Class& b) { return a.year < b.year; });
}

void SchoolPlan::ReadPeople()
{
    for (const QStringList& record : ReadDataFile(m_folder + "/teachers.txt"))
        m_teachers.append({record.value(0), record.value(1), record.value(2).toInt(), SplitList(record.value(3))});
}

void SchoolPlan::ReadRooms()
{
    for (const QStringList& record : ReadDataFile(m_folder + "/rooms.txt"))
        m_rooms.append({record.value(0), record.value(1), SplitList(record.value(2))});
    constexpr int roomsOnAFloor = 14;
    for (int i = 0; i < m_classes.size(); ++i) {
        const QString number = QString::number(100 * (i / roomsOnAFloor + 1) + i % roomsOnAFloor + 1);
        m_rooms.append({number, "Lokaal " + number, {}});
    }
}

void SchoolPlan::ReadWeek()
{
    for (const QStringList& record : ReadDataFile(m_folder + "/week.txt")) {
        Day day{record.value(0), record.value(1), {}};
        for (const QString& text : record.value(2).split(' ')) {
            const QPair<int, int> times = ReadTimes(text);
            day.hours.append({m_week.size() * 256 + day.hours.size(), times.first, times.second});
        }
        m_hours += day.hours;
        m_week.append(day);
    }
}
