#include "sample-school/service/Agenda.h"

#include "sample-school/school/Attendance.h"
#include "sample-school/school/DataFile.h"
#include "sample-school/school/Dice.h"
#include "sample-school/school/SchoolCalendar.h"

#include <QHash>

#include <algorithm>

using namespace SchoolCalendar;

namespace {

const char* const CourseColors[] = {"#b3d9f2", "#c8e6c9", "#ffe0b2", "#e1bee7", "#f8bbd0", "#d7ccc8", "#fff59d",
    "#b2dfdb", "#c5cae9", "#dcedc8"};
const char* const InfoColors[] = {"#ffcc80", "#ef9a9a", "#a5d6a7"};

template<size_t Count> QString Pick(const char* const (&colors)[Count], quint64 chance)
{
    return colors[Throw(int(Count), chance)];
}

bool IsRegistrationOf(const Row& row, const Table& table, const Person& person)
{
    if (person.IsTeacher())
        return table.Value(row, "Teacher").toInt() == SchoolTables::KwotelTeacherId(person.id - 1);
    return person.IsStudent() && table.Value(row, "Student").toInt() == person.id;
}

Row WithdrawnInfo(Row row)
{
    const Table& table = *Table::Find(InfoTable);
    row.values[table.Column("Text")].clear();
    row.values[table.Column("Resource")].clear();
    row.values[table.Column("Deleted")] = row.changed;
    return row;
}

} // namespace

Agenda::Agenda(const SchoolTables& school, const UploadedRows& uploads)
    : m_school(school), m_uploads(uploads), m_infos(school)
{
    // Each of these may have gone out as a deleted one before the school was started again.
    const QString now = Stamp(QDateTime::currentDateTime());
    for (const Row& info : uploads.RowsOf(*Table::Find(InfoTable)))
        m_withdrawals.insert(info.values.first(), now);
}

bool Agenda::IsPersonal(int table)
{
    switch (table) {
    case InfoTable:
    case InfoColorTable:
    case CourseColorTable:
    case DefaultInfoTable:
    case AbsentRegistrationTable: return true;
    default: return false;
    }
}

Rows Agenda::RowsOf(const Table& table, const Viewer& viewer, const Account& account)
{
    const auto isOwn = [&](const char* type, const char* id) {
        return [&table, &viewer, type, id](
                   const Row& row) { return viewer.Is(table.Value(row, type), table.Value(row, id)); };
    };

    Rows rows;
    switch (table.number) {
    case InfoTable: return InfoRows(viewer, account);
    case InfoColorTable:
        rows = InfoColorRows(viewer);
        m_uploads.PutOver(rows, table, isOwn("UserType", "User"));
        break;
    case CourseColorTable:
        rows = CourseColorRows(viewer);
        m_uploads.PutOver(rows, table, isOwn("UserType", "User"));
        break;
    case DefaultInfoTable:
        rows = DefaultInfoRows(viewer);
        m_uploads.PutOver(rows, table, isOwn("CreatorType", "Creator"));
        break;
    case AbsentRegistrationTable:
        rows = Attendance::Of(viewer, m_school);
        m_uploads.PutOver(rows, table, [&](const Row& row) { return IsRegistrationOf(row, table, viewer.Who()); });
        break;
    default: break;
    }
    return rows;
}

QVector<InfoEntry> Agenda::InfosAround(const Viewer& viewer) const
{
    QVector<InfoEntry> entries;
    for (const Viewer::CourseOfYear& given : viewer.Courses())
        entries += m_infos.OfCourse(given.timetable, given.course);
    for (const int year : m_school.KnownYears())
        entries += m_infos.Activities(year);
    PutUploadsIn(entries);
    return entries;
}

QVector<InfoEntry> Agenda::InfosOf(const Viewer& viewer) const
{
    QVector<InfoEntry> entries = InfosAround(viewer);
    entries.erase(std::remove_if(entries.begin(), entries.end(),
                      [&](const InfoEntry& entry) { return !viewer.MaySee(entry, m_infos); }),
        entries.end());
    return entries;
}

void Agenda::PutUploadsIn(QVector<InfoEntry>& entries) const
{
    QHash<QString, int> places;
    for (int i = 0; i < entries.size(); ++i)
        places.insert(entries.at(i).info.values.first(), i);

    for (const Row& row : m_uploads.RowsOf(*Table::Find(InfoTable))) {
        const auto place = places.constFind(row.values.first());
        if (place == places.constEnd()) {
            places.insert(row.values.first(), entries.size());
            entries.append({row, {}, true, false});
        } else {
            entries[*place].info = row;
            entries[*place].isUploaded = true;
        }
    }

    const Table& links = *Table::Find(InfoLinkTable);
    for (const Row& row : m_uploads.RowsOf(links)) {
        const auto place = places.constFind(links.Value(row, "InfoID"));
        if (place == places.constEnd())
            continue;
        // Whoever gets the info through a new link must get its row too.
        QString& changed = entries[*place].info.changed;
        changed = std::max(changed, row.changed);
        Rows& own = entries[*place].links;
        const auto same = std::find_if(own.begin(), own.end(),
            [&](const Row& link) { return link.values.first() == row.values.first(); });
        if (same == own.end())
            own.append(row);
        else
            *same = row;
    }
}

// An info that the viewer may no longer see must leave his agenda. But a planner keeps one row of an info for all its
// agendas, so the info only comes as a deleted one when it stands in none of them. Otherwise it comes as it is, and the
// planner finds out where it belongs.
//
// A teacher who opens a student's agenda gets none of its private infos but his own. They come anew for each other
// account, because a planner remembers when it last read an agenda, but not for whom: the student who signs in on it
// after the teacher must get them back.
//
// Any info that goes out as a deleted one also replaces the row of everybody else who signs in on that planner. So
// whoever may see it gets it anew afterwards.
Rows Agenda::InfoRows(const Viewer& viewer, const Account& account)
{
    const Table& table = *Table::Find(InfoTable);
    const QString since = viewer.Who().IsStudent() ? GetReadingSince(viewer.Who().id, account) : QString();
    Rows rows;
    for (const InfoEntry& entry : InfosAround(viewer)) {
        const bool isInAgenda = viewer.MaySee(entry, m_infos);
        const bool isStudentsPrivate = isInAgenda && viewer.Who().IsStudent() && IsPrivate(entry);
        if (!isInAgenda && !(entry.isUploaded && viewer.MayHaveSeen(entry)))
            continue;
        const bool isShown = (isInAgenda && !isStudentsPrivate) || IsShownTo(account, entry);
        Row row = isShown ? entry.info : WithdrawnInfo(entry.info);
        if (isStudentsPrivate)
            row.changed = std::max(row.changed, since);
        if (table.Value(row, "Deleted").isEmpty())
            row.changed = std::max(row.changed, m_withdrawals.value(row.values.first()));
        rows.append(row);
    }
    return rows;
}

void Agenda::NoteSentInfos(const Rows& infos)
{
    const Table& table = *Table::Find(InfoTable);
    const QString now = Stamp(QDateTime::currentDateTime());
    for (const Row& info : infos) {
        if (!table.Value(info, "Deleted").isEmpty())
            m_withdrawals.insert(info.values.first(), now);
    }
}

QString Agenda::GetReadingSince(int student, const Account& account)
{
    Reading& reading = m_readings[student];
    if (reading.userName != account.userName)
        reading = {account.userName, Stamp(QDateTime::currentDateTime())};
    return reading.since;
}

bool Agenda::IsPrivate(const InfoEntry& entry) const
{
    return m_infos.IsPrivate(Table::Find(InfoTable)->Value(entry.info, "Category"));
}

bool Agenda::IsShownTo(const Account& account, const InfoEntry& entry) const
{
    const auto maySee = [&](const Person& person) { return Viewer(m_school, person).MaySee(entry, m_infos); };
    // A teacher may open the agenda of every student.
    return (account.person.IsTeacher() && !IsPrivate(entry)) || maySee(account.person)
           || std::any_of(account.students.begin(), account.students.end(), [&](int student) {
                  return maySee({StudentType, student});
              });
}

Rows Agenda::LinkRows() const
{
    Rows rows;
    for (const int year : m_school.KnownYears())
        rows += m_infos.Links(year);
    m_uploads.PutOver(rows, *Table::Find(InfoLinkTable), [](const Row&) { return true; });
    return rows;
}

// Some infos got a colour, and half of those of past days are ticked off. What a user has written stays as it is.
Rows Agenda::InfoColorRows(const Viewer& viewer) const
{
    const Table& table = *Table::Find(InfoTable);
    const QString today = Stamp(QDate::currentDate());
    Rows rows;
    for (const InfoEntry& entry : InfosOf(viewer)) {
        if (!entry.isGenerated)
            continue;
        const QString& id = entry.info.values.first();
        const QString& end = table.Value(entry.info, "End");
        const quint64 chance = Dice(id.leftRef(15).toULongLong(nullptr, 16), quint64(viewer.Who().id));
        const QString color = chance % 10 == 0 ? Pick(InfoColors, chance) : QString();
        const QString readDate = end < today && chance % 2 == 0 ? end : QString();
        if (color.isEmpty() && readDate.isEmpty())
            continue;
        rows.append({{id, QString::number(viewer.Who().type), QString::number(viewer.Who().id), color, readDate},
            readDate.isEmpty() ? entry.info.changed : readDate});
    }
    return rows;
}

// A teacher's courses are coloured by class, a student's by subject.
Rows Agenda::CourseColorRows(const Viewer& viewer) const
{
    const QDate today = QDate::currentDate();
    Rows rows;
    for (const Viewer::CourseOfYear& given : viewer.Courses()) {
        const QDate firstDay = FirstDay(given.timetable.Year());
        if (firstDay > today)
            continue;
        const int topic = viewer.Who().IsTeacher() ? given.course.classes.first() : given.course.subject;
        rows.append({{QString::number(given.course.id), QString::number(viewer.Who().type),
                         QString::number(viewer.Who().id), Pick(CourseColors, quint64(topic))},
            Stamp(firstDay)});
    }
    return rows;
}

Rows Agenda::DefaultInfoRows(const Viewer& viewer) const
{
    Rows rows;
    if (!viewer.Who().IsTeacher())
        return rows;
    const QVector<QStringList> records = ReadDataFile(m_school.Plan().Folder() + "/default-infos.txt");
    for (int i = 0; i < records.size(); ++i) {
        rows.append({{GlobalId(quint64(viewer.Who().id), quint64(i)), m_infos.CategoryId(records.at(i).value(0)),
                         records.at(i).value(1), QString::number(TeacherType), QString::number(viewer.Who().id), {}},
            Stamp(FirstDay(m_school.KnownYears().first()))});
    }
    return rows;
}
