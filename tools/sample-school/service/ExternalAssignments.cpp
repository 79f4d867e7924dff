#include "sample-school/service/ExternalAssignments.h"

#include "sample-school/school/Infos.h"
#include "sample-school/school/SchoolCalendar.h"
#include "sample-school/school/Viewer.h"

using namespace SchoolCalendar;

namespace {

constexpr int TestCount = 2;
constexpr int DaysAhead = 7;
const char* const TestCategory = "3";

QByteArray Reply(bool newData, bool isFinished)
{
    return TableXml::Reply("<NewData>" + QByteArray::number(newData) + "</NewData><IsFinished>"
                           + QByteArray::number(isFinished) + "</IsFinished>\n");
}

} // namespace

ExternalAssignments::ExternalAssignments(const SchoolTables& school, UploadedRows& uploads)
    : m_school(school), m_uploads(uploads)
{
}

QByteArray ExternalAssignments::Start(int teacher)
{
    m_checksLeft[teacher] = 1;
    const Table* const infos = Table::Find(InfoTable);
    Rows tests = MakeTests(teacher);
    // The teacher may have written in those that an earlier request delivered.
    m_uploads.RemoveReplaced(tests, *infos);
    return Reply(!tests.isEmpty() && m_uploads.Take({{infos, tests}}), true);
}

QByteArray ExternalAssignments::Check(int teacher)
{
    return Reply(false, m_checksLeft[teacher]-- <= 0);
}

Rows ExternalAssignments::MakeTests(int teacher) const
{
    Rows tests;
    const Viewer viewer(m_school, {TeacherType, teacher});
    for (const Viewer::CourseOfYear& given : viewer.Courses()) {
        const Timetable::Hour& hour = given.course.hours.first();
        QDate day = QDate::currentDate().addDays(DaysAhead);
        day = day.addDays((hour.time.weekHour / 256 + 8 - day.dayOfWeek()) % 7);
        if (tests.size() == TestCount || !given.timetable.TakesPlace(given.course, day))
            continue;
        const QString assignment = QString::number(hour.id);
        tests.append({{GlobalId(quint64(hour.id), quint64(day.toJulianDay())), assignment,
                          QString::number(given.course.scheduleId), assignment, Stamp(day, hour.time.from),
                          Stamp(day, hour.time.to), {}, {}, TestCategory, "Toets uit het puntenboek",
                          QString::number(TeacherType), QString::number(teacher), {}, {}, {}, {}},
            Stamp(QDateTime::currentDateTime())});
    }
    return tests;
}
