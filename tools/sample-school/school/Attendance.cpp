#include "sample-school/school/Attendance.h"

#include "sample-school/school/Dice.h"
#include "sample-school/school/SchoolCalendar.h"

using namespace SchoolCalendar;

namespace {

constexpr int DaysBack = 14;

// Returns an id of the file AbsentType.txt; most students are present.
const char* TypeFor(int percent)
{
    return percent < 93 ? "1" : percent < 95 ? "2" : percent < 98 ? "3" : "4";
}

QVector<People::Student> StudentsOf(const Timetable::Course& course, int year, const People& people)
{
    QVector<People::Student> students;
    for (const int schoolClass : course.classes)
        students += people.StudentsOf(schoolClass, course.audience, year);
    return students;
}

} // namespace

Rows Attendance::Of(const Viewer& viewer, const SchoolTables& school)
{
    Rows rows;
    const QDate today = QDate::currentDate();
    const QString now = Stamp(QDateTime::currentDateTime());
    for (const Viewer::CourseOfYear& given : viewer.Courses()) {
        const Timetable::Course& course = given.course;
        QVector<People::Student> students;
        for (const Timetable::Hour& hour : course.hours) {
            for (QDate day = today.addDays(-DaysBack); day <= today; day = day.addDays(1)) {
                const QString end = Stamp(day, hour.time.to);
                const bool isLessonDay = day.dayOfWeek() - 1 == hour.time.weekHour / 256;
                if (!isLessonDay || end > now || !given.timetable.TakesPlace(course, day))
                    continue;
                if (students.isEmpty())
                    students = StudentsOf(course, given.timetable.Year(), school.Students());
                for (const People::Student& student : students) {
                    if (viewer.Who().IsStudent() && student.id != viewer.Who().id)
                        continue;
                    const quint64 chance = Dice(quint64(hour.id), quint64(day.toJulianDay()), quint64(student.id));
                    rows.append({{GlobalId(chance), QString::number(student.id), TypeFor(int(chance % 100)), {},
                                     QString::number(course.id), QString::number(course.scheduleId),
                                     QString::number(SchoolTables::KwotelTeacherId(course.teacher)),
                                     Stamp(day, hour.time.from)},
                        end});
                }
            }
        }
    }
    return rows;
}
