#include "store/tables/CAbsentRegistrationLite.h"

#include "model/absence/CAbsentRegistration.h"
#include "model/agenda/CAbsentRegistrationModel.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CLogin.h"
#include "model/people/CStudent.h"

using namespace Zadeve;

namespace {

QString InTime(const COleDateTime& from, const COleDateTime& to)
{
    const QString start = CLiteAccessor::DateTimeToSql(from);
    if (from == to)
        return QStringLiteral("RegistrationTime = ") + start;
    return QStringLiteral("RegistrationTime >= %1 AND RegistrationTime < %2")
        .arg(start, CLiteAccessor::DateTimeToSql(to));
}

// A teacher whom the grade book doesn't know registers without an id.
QString ByTeacher(const CUserNoQObject& user)
{
    return QStringLiteral("AbsentRegistration.Teacher IS ") + CStringConverter::IDToText(user.GetKwotelID());
}

} // namespace

bool CAbsentRegistrationLite::WriteRow(CAbsentRegistration& registration)
{
    // A lesson is saved with all its registrations. One that the teacher left alone is stored already, and the school
    // may have corrected it since it was read.
    const CAbsentRegistrationRow& row = registration.GetRow();
    return row.changedMode == ChangedMode::Sent || WriteRow(row);
}

void CAbsentRegistrationLite::SelectOfCourse(const CCourseTable& course, const COleDateTime& from,
    const COleDateTime& to, const QString& condition)
{
    Finalize();
    const CUserNoQObject& login = *CZadeveData::GetCurrent()->GetLogin()->GetUser();
    if (!login.IsTeacher())
        return;
    const QString ofCourse = course.scheduleID != NoScheduleID
                                 ? QStringLiteral("ScheduleID = ") + Int64IDToText(course.scheduleID)
                                 : QStringLiteral("Course = ") + IDToText(course.id);
    Select(QStringLiteral("SELECT %1 FROM AbsentRegistration WHERE %2 AND %3 AND %4%5;")
               .arg(FindTable(TableNumber::AbsentRegistration)->GetColumnList(), ofCourse, InTime(from, to),
                   ByTeacher(login), condition));
}

std::unique_ptr<CAbsentRegistration> CAbsentRegistrationLite::FetchRegistration()
{
    auto registration = std::make_unique<CAbsentRegistration>();
    return IsPrepared() && FetchRow(registration->RawRow()) == ZnSqLite::Row ? std::move(registration) : nullptr;
}

std::unique_ptr<CAbsentRegistration> CAbsentRegistrationLite::LoadOne(const CCourseTable& course,
    const COleDateTime& from, const COleDateTime& to, CStudent* student)
{
    SelectOfCourse(course, from, to, QStringLiteral(" AND Student = %1 LIMIT 1").arg(IDToText(student->id)));
    std::unique_ptr<CAbsentRegistration> registration = FetchRegistration();
    if (registration)
        registration->RawRow().student = student;
    return registration;
}

void CAbsentRegistrationLite::LoadList(CAbsentRegistrationModel& model, const CCourseTable& course,
    const COleDateTime& from, const COleDateTime& to)
{
    SelectOfCourse(course, from, to, {});
    while (std::unique_ptr<CAbsentRegistration> registration = FetchRegistration())
        model.AppendRegistration(std::move(registration));
}

QList<CRegistrationTime> CAbsentRegistrationLite::LoadRegistrationTimes(const CUserNoQObject& user,
    const COleDateTime& from, const COleDateTime& to)
{
    QList<CRegistrationTime> times;
    if (!user.IsTeacher())
        return times;
    Select(QStringLiteral("SELECT DISTINCT RegistrationTime, Course FROM AbsentRegistration"
                          " WHERE Course IN (SELECT ID FROM Course WHERE Teacher = %1) AND %2 AND %3;")
               .arg(IDToText(user.GetTeacherID()), ByTeacher(user), InTime(from, to)));
    while (MoveNext() == ZnSqLite::Row)
        times.append({CRowReader(*this).ReadDate(0), GetID(1)});
    return times;
}
