#include "Application.h"
#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/config/CWeekConfiguration.h"
#include "model/info/CInfos.h"
#include "model/people/CClass.h"
#include "model/people/CTeacher.h"
#include "model/support/FakeAgenda.h"

#include <benchmark/benchmark.h>

using namespace Zadeve;

// Measures what a teacher waits for when turning to another day or week: the days are built from loaded data, and
// everything that the screen shows is read. For comparison, a frame lasts 16 ms.
namespace {

constexpr int Teachers = 200;
constexpr int Infos = 20000;
constexpr int Weeks = 40;
constexpr int Classes = 100;
constexpr int Note = 1;
constexpr int Trip = 2;

// A school of 100 classes, 200 teachers with 22 lessons a week and 20,000 infos, as one
// of the teachers sees it.
class School
{
public:
    School()
    {
        m_agenda.AddWeekGrid(9);
        m_agenda.AddCategory(Note);
        m_agenda.AddCategory(Trip, CInfoCategory::Activity | CInfoCategory::MarksHours);
        AddClasses();
        for (int teacher = 0; teacher < Teachers; ++teacher)
            AddTeacher(FakeAgenda::TeacherID + teacher);
        for (int i = 0; i < Infos; ++i)
            AddInfo(i);
        Load();
    }

    CUserData& GetUserData() { return m_agenda.data.userData; }
    CBaseInfoFilter& GetFilter() { return *m_agenda.data.GetWeekConfiguration()->GetInfoFilter(); }

    // Forgets the days, and reads the teacher's infos and lessons again.
    void Load()
    {
        GetUserData().Clear(true);
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        for (const CInfoRow& row : qAsConst(m_infos)) {
            std::unique_ptr<CInfo> info = m_agenda.MakeInfo(row);
            if (info->IsVisibleForUser())
                GetUserData().GetInfos()->Insert(std::move(info));
        }
        GetUserData().GetDay(FakeAgenda::At(0, 0, -1));
    }

private:
    void AddClasses()
    {
        for (int i = 0; i < Classes; ++i) {
            const QString name = QString::number(i / 10 + 1) + QChar('A' + i % 10);
            CClassRow schoolClass;
            schoolClass.id = i;
            schoolClass.abbreviation = name;
            FakeAgenda::Add<CClass>(m_agenda.data.GetClasses(), schoolClass);
            CKwotelClassRow kwotelClass;
            kwotelClass.id = i;
            kwotelClass.abbreviation = name;
            kwotelClass.schoolyear = 2024;
            m_agenda.tables.kwotelClasses.append(kwotelClass);
        }
    }
    void AddTeacher(int id)
    {
        CTeacherRow teacher;
        teacher.id = id;
        teacher.name = QStringLiteral("Teacher %1").arg(id);
        FakeAgenda::Add<CTeacher>(m_agenda.data.GetTeachers(), teacher);
        for (int course = 10 * id; course < 10 * id + 6; ++course) {
            m_agenda.AddCourse(course, id);
            CCourseItem item;
            item.id = course;
            item.item = course % Classes;
            item.course.SetID(course);
            m_agenda.tables.courseItems.append(item);
        }
        for (int lesson = 0; lesson < 22; ++lesson)
            m_agenda.AddLesson(100 * id + lesson, 10 * id + lesson % 6, lesson % 5, lesson / 5 * 2);
    }
    // One info in twenty is aimed at the teacher, and one in a hundred of those is a trip.
    void AddInfo(int i)
    {
        const int day = i % (Weeks * 7);
        const int hour = i / 7 % 9;
        const int teacher = FakeAgenda::TeacherID + i % Teachers;
        CInfoRow row = FakeAgenda::MakeInfoRow(Note, FakeAgenda::At(8 + hour, 0, day));
        row.text = QStringLiteral("Exercise %1, see https://school.example/%1").arg(i);
        row.creator = {UserType::Teacher, teacher, NoID};
        row.target = {UserType::Teacher, i % 20 == 0 ? FakeAgenda::TeacherID : teacher, NoID};
        row.scheduleID = 100 * FakeAgenda::TeacherID;
        if (day % 7 < 5 && hour % 2 == 0)
            row.courseHour.SetID(100 * FakeAgenda::TeacherID + hour / 2 * 5 + day % 7);
        if (i % 2000 == 0) {
            row.category.SetID(Trip);
            row.end = FakeAgenda::At(17, 0, day + 2);
        }
        m_infos.append(row);
    }

    FakeAgenda m_agenda;
    QList<CInfoRow> m_infos;
};

School& GetSchool()
{
    MakeApplication();
    static School school;
    return school;
}

// Reads the same properties as the screen does to show an hour.
std::size_t Read(CHour& hour, CBaseInfoFilter& filter)
{
    std::size_t shown = hour.GetDisplayText().size() + hour.IsColorValid() + hour.HasError() + hour.GetEnd().IsValid();
    for (CInfo* info : hour.GetInfos()) {
        if (filter.IsVisible(info) && !info->IsDeleted())
            shown += info->GetTextHTML().size() + info->IsRead() + info->HasError() + info->GetExtraInfo().size();
    }
    return shown;
}

// Builds the first state.range(0) days of one week after the other.
void TeachersDays(benchmark::State& state)
{
    School& school = GetSchool();
    const int days = static_cast<int>(state.range(0));
    int week = Weeks;
    for (auto _ : state) {
        if (++week >= Weeks) {
            state.PauseTiming();
            school.Load();
            week = 0;
            state.ResumeTiming();
        }
        for (int day = 0; day < days; ++day) {
            for (CHour* hour :
                school.GetUserData().GetDay(FakeAgenda::At(0, 0, 7 * week + day))->GetHours()->GetHours())
                benchmark::DoNotOptimize(Read(*hour, school.GetFilter()));
        }
    }
    state.counters["infos"] = school.GetUserData().GetInfos()->GetCount();
}
BENCHMARK(TeachersDays)->Arg(1)->Arg(5)->Unit(benchmark::kMicrosecond);

// Measures what a load costs beyond reading the rows: making the infos and sorting them in.
void InfosIntoACollection(benchmark::State& state)
{
    FakeAgenda agenda;
    agenda.AddCategory(Note);
    QList<CInfoRow> rows;
    for (int i = 0; i < state.range(0); ++i)
        rows.append(FakeAgenda::MakeInfoRow(Note, FakeAgenda::At(8 + i % 9, 0, i * 7 % 280)));
    for (auto _ : state) {
        CInfos infos;
        infos.SetMergeMode(true);
        for (const CInfoRow& row : rows)
            infos.Insert(agenda.MakeInfo(row));
        state.PauseTiming();
        infos.Clear();
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        state.ResumeTiming();
    }
}
BENCHMARK(InfosIntoACollection)->Arg(1000)->Unit(benchmark::kMicrosecond);

} // namespace
