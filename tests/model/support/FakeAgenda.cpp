#include "model/support/FakeAgenda.h"

#include "model/backend/CAdvancedCourseBackend.h"
#include "model/course/CCourse.h"
#include "model/info/CInfos.h"
#include "model/people/CKwotelClass.h"
#include "model/people/CShowedUser.h"
#include "model/people/CStudent.h"

using namespace Zadeve;

namespace {

template<class Entity, class TableRow> std::unique_ptr<Entity> MakeByID(const QList<TableRow>& rows, int id)
{
    for (const TableRow& row : rows) {
        if (row.id != id)
            continue;
        auto entity = std::make_unique<Entity>();
        static_cast<TableRow&>(*entity) = row;
        return entity;
    }
    return nullptr;
}

} // namespace

FakeData::FakeData(FakeTables& fakeTables) : tables(fakeTables) {}

bool FakeData::DownloadStudent(CStudent* student, int course)
{
    downloadedStudents.append({student->id, course});
    return true;
}

std::unique_ptr<CStudent> FakeData::LoadStudent(int id)
{
    return MakeByID<CStudent>(tables.students, id);
}
std::unique_ptr<CKwotelClass> FakeData::LoadKwotelClass(int id)
{
    return MakeByID<CKwotelClass>(tables.kwotelClasses, id);
}
CCourse* FakeData::LoadCourse(int id, const COleDateTime& date)
{
    return tables.CreateAdvancedCourseBackend()->GetCourse(id, date);
}

FakeAgenda::FakeAgenda()
{
    CAgendaHost::SetCurrent(&host);
    CBackendFactory::SetCurrent(&tables);
    CZadeveData::SetCurrent(&data);
    data.login.SetUser({UserType::Teacher, TeacherID, NoID}, 1);
}

FakeAgenda::~FakeAgenda()
{
    data.userData.Clear(false);
    data.ResetAll();
    // Objects that wait for deferred deletion are deleted first, because they may still use the store.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

COleDateTime FakeAgenda::At(int hour, int minute, int day)
{
    return QDateTime(QDate(2024, 10, 7).addDays(day), QTime(hour, minute));
}

void FakeAgenda::AddWeekGrid(int hours)
{
    for (int weekday = 0; weekday < 5; ++weekday) {
        CWeekTimeDay day;
        day.id = weekday + 1;
        day.weekTime.SetID(1);
        day.weekDay = weekday;
        data.GetWeekTimeDays().Add(day.id, std::make_unique<CWeekTimeDay>(day));
        for (int hour = 0; hour < hours; ++hour) {
            CWeekTimeHour slot;
            slot.weekHour = CWeekHourItem::Make(weekday, hour);
            slot.id = slot.weekHour + 1;
            slot.name = QString::number(hour + 1);
            slot.weekTimeDay.SetID(day.id);
            slot.secondFrom = (8 + hour) * 3600;
            slot.secondTo = slot.secondFrom + 50 * 60;
            data.AddWeekTimeHour(std::make_unique<CWeekTimeHour>(slot));
        }
    }
    data.LinkWeekTimeHours();
}

void FakeAgenda::AddCourse(int id, int teacher)
{
    CCourseTable course;
    course.id = id;
    course.scheduleID = id * 10;
    course.teacher.SetID(teacher);
    tables.courses.append(course);
}

void FakeAgenda::AddLesson(int id, int course, int weekday, int hour)
{
    CCourseScheduleItem lesson;
    lesson.id = id;
    lesson.course.SetID(course);
    lesson.weekHour = CWeekHourItem::Make(weekday, hour);
    tables.courseSchedules.append(lesson);
}

CInfoCategory* FakeAgenda::AddCategory(int id, int options, int sequence)
{
    CInfoCategoryRow row;
    row.id = id;
    row.name = QStringLiteral("Category %1").arg(id);
    row.options = options;
    row.sequence = sequence;
    return Add<CInfoCategory>(data.GetInfoCategories(), row);
}

CInfoRow FakeAgenda::MakeInfoRow(int category, const COleDateTime& start)
{
    CInfoRow row;
    row.globalID = CGuid::New();
    row.category.SetID(category);
    row.start = start;
    row.end = start.GetQDateTime().addSecs(50 * 60);
    row.creator = {UserType::Teacher, TeacherID, NoID};
    row.changedMode = ChangedMode::Sent;
    return row;
}

std::unique_ptr<CInfo> FakeAgenda::MakeInfo(const CInfoRow& row)
{
    auto info = std::make_unique<CInfo>(CInfoOwner(*data.GetShowedUser()));
    info->RawRow() = row;
    return info;
}
