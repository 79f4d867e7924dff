#include "sample-school/school/SchoolTables.h"

#include "sample-school/school/DataFile.h"
#include "sample-school/school/SchoolCalendar.h"

#include <QFile>

namespace {

using namespace SchoolCalendar;

// The date of the school's oldest rows: lesson hours, rooms and teachers.
const QString Opening = Stamp(QDate(2010, 9, 1));

constexpr int WeekTimeId = 1;

QString Text(qint64 number)
{
    return QString::number(number);
}

QDate PublicationDay(int year)
{
    return FirstDay(year).addMonths(-2);
}

QString Published(int year)
{
    return Stamp(PublicationDay(year));
}

} // namespace

SchoolTables::SchoolTables(const QString& folder) : m_plan(folder), m_people(m_plan)
{
    const QDate today = QDate::currentDate();
    const int year = YearOf(today);
    m_years = {year - 1, year};
    if (today >= PublicationDay(year + 1))
        m_years.append(year + 1);
}

const Timetable& SchoolTables::TimetableOf(int year) const
{
    std::unique_ptr<const Timetable>& timetable = m_timetables[year];
    if (!timetable)
        timetable = std::make_unique<const Timetable>(m_plan, year);
    return *timetable;
}

const Rows& SchoolTables::RowsOf(int table) const
{
    const auto found = m_rows.find(table);
    return found != m_rows.end() ? found->second : m_rows.emplace(table, Make(table)).first->second;
}

Rows SchoolTables::Make(int table) const
{
    switch (table) {
    case InfoCategoryTable:
    case SubjectTable:
    case AbsentTypeTable: return ReadRows(*Table::Find(table));
    case StudentTable: return StudentRows();
    case ClassTable: return ClassRows();
    case RoomTable: return RoomRows();
    case TeacherTable: return TeacherRows();
    case WeekTimeTable:
    case WeekTimeDayTable:
    case WeekTimeHourTable: return WeekTimeRows(table);
    case WeekCountTable: return {{{"1", "2", Opening, {}}, Opening}};
    case CurrentWeekTable: return CurrentWeekRows();
    default: break;
    }

    Rows rows;
    for (const int year : m_years) {
        if (table == KwotelClassTable)
            rows += KwotelClassRows(year);
        else if (table == StudentClassTable)
            rows += StudentClassRows(year);
        else
            rows += CourseRows(table, year);
    }
    return rows;
}

// Reads a table from the data file of its name, whose first record names the columns that it fills.
Rows SchoolTables::ReadRows(const Table& table) const
{
    const QVector<QStringList> records = ReadDataFile(m_plan.Folder() + '/' + table.name + ".txt");
    Rows rows;
    for (int i = 1; i < records.size(); ++i) {
        QStringList values;
        for (const QString& column : table.columns) {
            const int cell = records.first().indexOf(column);
            values.append(cell >= 0 ? records.at(i).value(cell) : column == "ValidFrom" ? Opening : QString());
        }
        rows.append({values, Opening});
    }
    return rows;
}

Rows SchoolTables::StudentRows() const
{
    Rows rows;
    for (int begin = m_years.first() - People::YearsAtSchool + 1; begin <= m_years.last(); ++begin) {
        const QString from = Stamp(FirstDay(begin));
        const QString to = EndOfDay(LastDay(begin + People::YearsAtSchool - 1));
        for (const int id : m_people.Beginners(begin)) {
            const People::Student student = m_people.StudentOf(id);
            rows.append({{Text(id), student.name, student.firstName, from, to}, Published(begin)});
        }
    }
    return rows;
}

Rows SchoolTables::ClassRows() const
{
    Rows rows;
    for (int i = 0; i < m_plan.Classes().size(); ++i)
        rows.append({{Text(i + 1), m_plan.Classes().at(i).name, Opening, {}}, Opening});
    return rows;
}

Rows SchoolTables::RoomRows() const
{
    Rows rows;
    for (int i = 0; i < m_plan.Rooms().size(); ++i) {
        const SchoolPlan::Room& room = m_plan.Rooms().at(i);
        rows.append({{Text(i + 1), room.abbreviation, room.name, Text(WeekTimeId), Opening, {}}, Opening});
    }
    return rows;
}

Rows SchoolTables::TeacherRows() const
{
    Rows rows;
    for (int i = 0; i < m_plan.Teachers().size(); ++i) {
        const SchoolPlan::Teacher& teacher = m_plan.Teachers().at(i);
        rows.append({{Text(i + 1), teacher.abbreviation, teacher.name, Opening, {}}, Opening});
    }
    return rows;
}

Rows SchoolTables::WeekTimeRows(int table) const
{
    if (table == WeekTimeTable)
        return {{{Text(WeekTimeId), "Lesuren", Opening, {}}, Opening}};

    Rows rows;
    for (int weekDay = 0; weekDay < m_plan.Week().size(); ++weekDay) {
        const SchoolPlan::Day& day = m_plan.Week().at(weekDay);
        const QString dayId = Text(weekDay + 1);
        if (table == WeekTimeDayTable) {
            rows.append({{dayId, Text(WeekTimeId), day.name, day.abbreviation, Text(weekDay), Opening, {}}, Opening});
            continue;
        }
        for (int i = 0; i < day.hours.size(); ++i) {
            const SchoolPlan::Hour& hour = day.hours.at(i);
            const QString number = Text(i + 1);
            rows.append({{Text(rows.size() + 1), dayId, number, number, Text(hour.weekHour), Text(hour.from),
                             Text(hour.to), Opening, {}},
                Opening});
        }
    }
    return rows;
}

// The fortnight begins anew in the first week of every school year.
Rows SchoolTables::CurrentWeekRows() const
{
    Rows rows;
    for (const int year : m_years) {
        const QDate lastDay = FirstMonday(year + 1).addDays(-1);
        rows.append({{Text(year), "0", Stamp(FirstMonday(year)), EndOfDay(lastDay), {}}, Published(year)});
    }
    return rows;
}

Rows SchoolTables::KwotelClassRows(int year) const
{
    Rows rows;
    for (int i = 0; i < m_plan.Classes().size(); ++i) {
        const SchoolPlan::Class& schoolClass = m_plan.Classes().at(i);
        const QString mentor = Text(i * 2 % m_plan.Teachers().size() + 1);
        rows.append({{Text(KwotelClassId(i, year)), schoolClass.name, mentor, {}, Text(year), Text(schoolClass.year)},
            Published(year)});
    }
    return rows;
}

Rows SchoolTables::StudentClassRows(int year) const
{
    Rows rows;
    const QString from = Stamp(FirstDay(year));
    const QString to = EndOfDay(LastDay(year));
    for (int i = 0; i < m_plan.Classes().size(); ++i) {
        int serialNumber = 0;
        for (const People::Student& student : m_people.StudentsOf(i, Audience::Everybody, year)) {
            rows.append({{Text(StudentClassId(student.id, year)), Text(student.id), Text(++serialNumber),
                             Text(KwotelClassId(i, year)), from, to},
                Published(year)});
        }
    }
    return rows;
}

Rows SchoolTables::CourseRows(int table, int year) const
{
    Rows rows;
    const QString from = Stamp(FirstDay(year));
    const QString to = EndOfDay(LastDay(year));
    const QString published = Published(year);
    int item = year % 100 * 10000;
    for (const Timetable::Course& course : TimetableOf(year).Courses()) {
        const QString id = Text(course.id);
        if (table == CourseTable) {
            const bool isEveryOther = course.rhythm == Timetable::Rhythm::EveryOther;
            const bool isWeekOfCycle = course.rhythm == Timetable::Rhythm::WeekOfCycle;
            rows.append({{id, Text(course.scheduleId), Text(course.teacher + 1), Text(course.subject),
                             Text(isEveryOther ? course.week : 0), Text(isEveryOther ? 2 : 1),
                             isWeekOfCycle ? Text(1 << course.week) : QString(), from, to},
                published});
        }
        for (const int schoolClass : course.classes) {
            ++item;
            const bool isChosen = course.audience != Audience::Everybody;
            if (table == CourseItemTable)
                rows.append({{Text(item), id, Text(schoolClass + 1), {}, Text(isChosen), from, to}, published});
            else if (table == StudentCourseTable && isChosen)
                AddStudentCourses(course, item, year, rows);
        }
        for (const Timetable::Hour& hour : course.hours) {
            const QString weekHour = Text(hour.time.weekHour);
            if (table == CourseScheduleTable)
                rows.append({{Text(hour.id), id, weekHour, from, to}, published});
            else if (table == CourseRoomTable)
                rows.append({{Text(hour.id), id, weekHour, Text(hour.room + 1), from, to}, published});
        }
    }
    return rows;
}

void SchoolTables::AddStudentCourses(const Timetable::Course& course, int item, int year, Rows& rows) const
{
    for (const People::Student& student : m_people.StudentsOf(course.classes.first(), course.audience, year)) {
        const QString studentClass = Text(StudentClassId(student.id, year));
        rows.append({{studentClass, studentClass, Text(item), Text(student.id), Text(course.id), Stamp(FirstDay(year)),
                         EndOfDay(LastDay(year))},
            Published(year)});
    }
}
