// Measures the real program on the sample school. The targets: from the key press to the painted frame, a day takes at
// most 33 ms and a week 83 ms, building the data included; while a synchronisation runs, the GUI thread is never busy
// for more than 50 ms.

#include "Application.h"

#include "app/hub/CAppDataWorkerDo.h"
#include "model/agenda/CHour.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/people/CStudent.h"
#include "planner/RunningPlanner.h"

#include <QAbstractEventDispatcher>
#include <QElapsedTimer>
#include <QQuickWindow>
#include <QTest>

#include <benchmark/benchmark.h>

namespace {

using Account = RunningPlanner::Account;

// Returns a Monday early in this school year, so that all the following weeks are downloaded.
QDate FirstMonday()
{
    const QDate today = QDate::currentDate();
    const QDate september(today.month() >= 9 ? today.year() : today.year() - 1, 9, 8);
    return september.addDays(Qt::Monday - september.dayOfWeek());
}

// Presses Alt+Right and returns the seconds until a frame with other days is painted.
double PressAndPaint(RunningPlanner& planner)
{
    constexpr char shown[] = "(agenda.view === 'week' ? agenda.week.item.days[0] : agenda.day.day).date";
    const QVariant before = planner.Run(shown);
    QElapsedTimer clock;
    double seconds = 0;
    const QObject listener;
    QObject::connect(planner.Window(), &QQuickWindow::frameSwapped, &listener, [&] {
        if (seconds == 0 && planner.Run(shown) != before)
            seconds = clock.nsecsElapsed() / 1e9;
    });
    clock.start();
    planner.Press(Qt::Key_Right, Qt::AltModifier);
    while (seconds == 0)
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    return seconds;
}

// Leafs forward through a view, so that each step shows days that weren't shown before.
void Leaf(benchmark::State& state, const Account& account, const char* view)
{
    MakeApplication();
    RunningPlanner planner;
    if (!planner.Start(account))
        return state.SkipWithError("The planner doesn't start");
    planner.Run(view);
    planner.ShowDate(FirstMonday());
    double longest = 0;
    for (auto _ : state) {
        const double seconds = PressAndPaint(planner);
        state.SetIterationTime(seconds);
        longest = std::max(longest, seconds);
        state.PauseTiming();
        const int weekDay = planner.Run("calendar.showDate.getDay()").toInt();
        planner.Run(weekDay == Qt::Friday ? "calendar.moveDays(2)" : "");
        // The pause keeps the pace to that of a person.
        QTest::qWait(200);
        state.ResumeTiming();
    }
    state.counters["longest_ms"] = 1000 * longest;
}

constexpr char Calendar[] = "mainWindowData.calendar.checked = true";
constexpr char Week[] = "mainWindowData.week.checked = true";
constexpr char AlignedWeek[] = "mainWindowData.week.checked = true; appData.weekConfiguration.alignHours = true";

#define LEAF(name, account, view, steps)                                                                               \
    BENCHMARK_CAPTURE(Leaf, name, RunningPlanner::account, view)                                                       \
        ->UseManualTime()                                                                                              \
        ->Iterations(steps)                                                                                            \
        ->Unit(benchmark::kMillisecond)
LEAF(TeacherDay, Teacher, Calendar, 40);
LEAF(StudentDay, Student, Calendar, 40);
LEAF(TeacherWeek, Teacher, Week, 15);
LEAF(TeacherAlignedWeek, Teacher, AlignedWeek, 15);
LEAF(StudentAlignedWeek, Student, AlignedWeek, 15);

// Measures, as long as it lives, the longest time for which the GUI thread was busy without a rest.
class BusyMeter : public QObject
{
public:
    BusyMeter()
    {
        const QAbstractEventDispatcher* const events = QAbstractEventDispatcher::instance();
        connect(events, &QAbstractEventDispatcher::awake, this, [this] {
            if (!m_busy.isValid())
                m_busy.start();
        });
        connect(events, &QAbstractEventDispatcher::aboutToBlock, this, [this] {
            if (m_busy.isValid())
                longest = std::max(longest, m_busy.nsecsElapsed() / 1e6);
            m_busy.invalidate();
        });
        // Not every platform emits `awake`, so any event starts the clock as well.
        qApp->installEventFilter(this);
    }
    bool eventFilter(QObject*, QEvent*) override
    {
        if (!m_busy.isValid())
            m_busy.start();
        return false;
    }

    double longest = 0;

private:
    QElapsedTimer m_busy;
};

// Synchronises all tables and the agenda of a student, which brings new infos, while the week is shown.
void SynchroniseBesideTheWeek(benchmark::State& state)
{
    MakeApplication();
    RunningPlanner planner;
    Zadeve::CHour* const lesson = planner.Start() ? planner.ShowLesson() : nullptr;
    if (!lesson)
        return state.SkipWithError("The planner doesn't start");
    const int student = lesson->GetCourse()->GetCourseClasses().first()->GetCurrentStudents().first()->GetID();
    planner.Run(Week);
    planner.Settle();

    CAppData& hub = planner.Hub();
    const BusyMeter meter;
    int next = student;
    for (auto _ : state) {
        hub.RunOnWorker([&] {
            hub.GetWorkerDo().UploadTables();
            hub.GetWorkerDo().DownloadStudent(next++);
            hub.GetWorkerDo().DownloadTables();
        });
    }
    state.counters["longest_busy_ms"] = meter.longest;
}
BENCHMARK(SynchroniseBesideTheWeek)->UseRealTime()->Iterations(5)->Unit(benchmark::kMillisecond);

} // namespace
