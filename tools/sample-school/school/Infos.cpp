#include "sample-school/school/Infos.h"

#include "sample-school/school/DataFile.h"
#include "sample-school/school/Dice.h"
#include "sample-school/school/Person.h"
#include "sample-school/school/SchoolCalendar.h"

#include <QRegularExpression>

#include <algorithm>

using namespace SchoolCalendar;

struct Infos::Lesson
{
    int schoolYear;
    const Timetable::Course& course;
    const Timetable::Hour& hour;
    QDate day;
};

// How often a lesson gets an info of a category, and how many days before at most.
struct Infos::Habit
{
    const char* category;
    int percent;
    int daysAhead;
    bool forSomeStudents = false;
};

const Infos::Habit Infos::Habits[] = {
    {"Lesonderwerp", 60, 8},
    {"Huistaak", 22, 9},
    {"Toets", 9, 21},
    {"Taak", 4, 25},
    {"Meebrengen", 3, 6},
    {"Notitie", 7, 5},
    {"Inhaaltoets", 2, 10, true},
};

namespace {

constexpr int PrivateOption = 2;
constexpr int LongestAhead = 28; // The most days between writing an info and its lesson.
constexpr int Afternoon = 16 * 60 * 60;

const char* const AnySubject = "*";

// Replaces {3-9} by a number from 3 to 9.
QString FillNumbers(QString text, quint64 chance)
{
    static const QRegularExpression range(R"(\{(\d+)-(\d+)\})");
    for (auto match = range.match(text); match.hasMatch(); match = range.match(text)) {
        const int first = match.captured(1).toInt();
        const int last = match.captured(2).toInt();
        const int number = first + Throw(last - first + 1, chance, quint64(match.capturedStart()));
        text.replace(match.capturedStart(), match.capturedLength(), QString::number(number));
    }
    return text;
}

void SetTarget(InfoEntry& entry, int type, const QString& id)
{
    const Table& table = *Table::Find(InfoTable);
    entry.info.values[table.Column("TargetType")] = QString::number(type);
    entry.info.values[table.Column("Target")] = id;
}

void AddLink(InfoEntry& entry, int type, int id, quint64 chance)
{
    const QString linkId = GlobalId(chance, quint64(type), quint64(id));
    entry.links.append(
        {{linkId, entry.info.values.first(), QString::number(type), QString::number(id), {}}, entry.info.changed});
}

} // namespace

QString GlobalId(quint64 a, quint64 b, quint64 c)
{
    const quint64 first = Dice(a, b, c);
    return QString("%1%2").arg(first, 16, 16, QChar('0')).arg(Dice(first), 16, 16, QChar('0'));
}

Infos::Infos(const SchoolTables& school) : m_school(school)
{
    for (const Row& row : school.RowsOf(InfoCategoryTable)) {
        m_categories.insert(row.values.at(1), row.values.at(0));
        if (row.values.at(2).toInt() & PrivateOption)
            m_privateCategories.append(row.values.at(0));
    }
    for (const QStringList& record : ReadDataFile(school.Plan().Folder() + "/infos.txt"))
        m_texts[record.value(0)].append({record.value(1), record.value(2), record.value(3)});
    ReadActivities();
}

void Infos::ReadActivities()
{
    QStringList days;
    for (const SchoolPlan::Day& day : m_school.Plan().Week())
        days.append(day.abbreviation);
    for (const QStringList& record : ReadDataFile(m_school.Plan().Folder() + "/activities.txt")) {
        const QStringList dayNames = record.value(2).split('-');
        m_activities.append({record.value(0).toInt(), record.value(1).toInt(), days.indexOf(dayNames.first()),
            days.indexOf(dayNames.last()), ReadTimes(record.value(3)), record.value(4).toInt(), record.value(5),
            record.value(6)});
    }
}

QVector<InfoEntry> Infos::OfCourse(const Timetable& timetable, const Timetable::Course& course) const
{
    QVector<InfoEntry> entries;
    for (const Lesson& lesson : LessonsOf(timetable, course)) {
        for (const Habit& habit : Habits) {
            if (const std::optional<InfoEntry> entry = Write(lesson, habit))
                entries.append(*entry);
        }
    }
    return entries;
}

// Only infos for single students have links, so the other habits are skipped to save time.
Rows Infos::Links(int schoolYear) const
{
    Rows links;
    const Timetable& timetable = m_school.TimetableOf(schoolYear);
    for (const Timetable::Course& course : timetable.Courses()) {
        for (const Lesson& lesson : LessonsOf(timetable, course)) {
            for (const Habit& habit : Habits) {
                if (const auto entry = habit.forSomeStudents ? Write(lesson, habit) : std::nullopt)
                    links += entry->links;
            }
        }
    }
    for (const InfoEntry& activity : Activities(schoolYear))
        links += activity.links;
    return links;
}

// Returns the course's lessons for which an info may have been written by now.
std::vector<Infos::Lesson> Infos::LessonsOf(const Timetable& timetable, const Timetable::Course& course)
{
    std::vector<Lesson> lessons;
    const QDate end = std::min(LastDay(timetable.Year()), QDate::currentDate().addDays(LongestAhead));
    for (const Timetable::Hour& hour : course.hours) {
        QDate day = FirstMonday(timetable.Year()).addDays(hour.time.weekHour / 256);
        for (; day <= end; day = day.addDays(7)) {
            if (timetable.TakesPlace(course, day))
                lessons.push_back({timetable.Year(), course, hour, day});
        }
    }
    return lessons;
}

// Returns nothing when the lesson gets no info of this habit, or when the teacher hasn't written it yet.
std::optional<InfoEntry> Infos::Write(const Lesson& lesson, const Habit& habit) const
{
    const quint64 chance = Dice(quint64(lesson.hour.id), quint64(lesson.day.toJulianDay()), quint64(habit.percent));
    if (int(chance % 100) >= habit.percent)
        return std::nullopt;
    const QDate writtenOn = lesson.day.addDays(-1 - Throw(habit.daysAhead, chance, 1));
    const QString written = Stamp(writtenOn, Afternoon + Throw(3600, chance, 2));
    if (written > Stamp(QDateTime::currentDateTime()))
        return std::nullopt;

    const InfoText text = FindText(habit.category, lesson.course.subjectName, chance);
    const SchoolPlan::Hour& time = lesson.hour.time;
    InfoEntry entry{{{GlobalId(chance), QString::number(lesson.hour.id), QString::number(lesson.course.scheduleId), {},
                         Stamp(lesson.day, time.from), Stamp(lesson.day, time.to), {}, {},
                         m_categories.value(habit.category), text.text, QString::number(TeacherType),
                         QString::number(lesson.course.teacher + 1), {}, {}, text.resource, {}},
                        written},
        {}};
    if (habit.forSomeStudents)
        AimAtStudents(lesson, chance, entry);
    return entry;
}

Infos::InfoText Infos::FindText(const QString& category, const QString& subject, quint64 chance) const
{
    QVector<InfoText> texts = m_texts.value(category);
    texts.erase(std::remove_if(texts.begin(), texts.end(),
                    [&](const InfoText& text) { return text.subject != AnySubject && text.subject != subject; }),
        texts.end());
    if (texts.isEmpty())
        return {};
    InfoText text = texts.at(Throw(texts.size(), chance, 3));
    text.text = FillNumbers(text.text, chance);
    return text;
}

void Infos::AimAtStudents(const Lesson& lesson, quint64 chance, InfoEntry& entry) const
{
    const Timetable::Course& course = lesson.course;
    const QVector<People::Student> students =
        m_school.Students().StudentsOf(course.classes.first(), course.audience, lesson.schoolYear);
    const int first = Throw(students.size(), chance, 4);
    const int second = Throw(students.size(), chance, 5);
    if (first == second) {
        SetTarget(entry, StudentType, QString::number(students.at(first).id));
        return;
    }
    SetTarget(entry, SeveralTargetsType, "0");
    AddLink(entry, StudentType, students.at(first).id, chance);
    AddLink(entry, StudentType, students.at(second).id, chance);
}

QVector<InfoEntry> Infos::Activities(int schoolYear) const
{
    QVector<InfoEntry> entries;
    const QDate end = std::min(LastDay(schoolYear), QDate::currentDate().addDays(LongestAhead));
    const QDate start = FirstMonday(schoolYear);
    for (const Activity& activity : m_activities) {
        QDate monday = start.addDays(7 * activity.week);
        for (; monday <= end; monday = monday.addDays(7 * activity.every))
            entries.append(Announce(activity, schoolYear, monday));
    }
    return entries;
}

InfoEntry Infos::Announce(const Activity& activity, int schoolYear, const QDate& monday) const
{
    const quint64 chance =
        Dice(quint64(monday.toJulianDay()), quint64(activity.firstDay), quint64(activity.yearOfStudy));
    const QString headmaster = QString::number(m_school.Plan().Teachers().size());
    InfoEntry entry{{{GlobalId(chance), {}, {}, {}, Stamp(monday.addDays(activity.firstDay), activity.times.first),
                         Stamp(monday.addDays(activity.lastDay), activity.times.second), {}, {},
                         m_categories.value(activity.category), activity.text, QString::number(TeacherType), headmaster,
                         {}, {}, {}, {}},
                        Stamp(monday.addDays(-LongestAhead), Afternoon)},
        {}};
    if (activity.yearOfStudy == 0) {
        SetTarget(entry, TeacherType, {});
        return entry;
    }
    SetTarget(entry, SeveralTargetsType, "0");
    for (const int schoolClass : m_school.Plan().ClassesOfYear(activity.yearOfStudy))
        AddLink(entry, KwotelClassType, SchoolTables::KwotelClassId(schoolClass, schoolYear), chance);
    return entry;
}
