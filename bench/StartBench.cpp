// Measures the time from the start of the process to the first frame with the agenda, with a stored login and a filled
// database. The target is at most three times the time and twice the memory of an empty window.

#include "Application.h"

#include "planner/RunningPlanner.h"
#include "remember-login/RememberLogin.h"

#include <QElapsedTimer>
#include <QRect>
#include <QSettings>

#include <benchmark/benchmark.h>

#include <algorithm>

namespace {

struct Start
{
    double seconds = 0;
    double megabytes = 0;
};

Start Measure(const char* program, const QString& home)
{
    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    for (const char* name : {"XDG_CONFIG_HOME", "XDG_CONFIG_DIRS", "XDG_DATA_HOME", "XDG_CACHE_HOME"})
        environment.insert(name, home);
    QProcess process;
    process.setProcessEnvironment(environment);
    QElapsedTimer clock;
    clock.start();
    process.start(QCoreApplication::applicationDirPath() + '/' + program, QStringList());
    process.waitForReadyRead();
    const Start start{clock.nsecsElapsed() / 1e9, process.readLine().trimmed().toDouble() / 1024};
    process.waitForFinished();
    return start;
}

// Prepares the settings below `home`, so that the planner starts as the sample teacher and without a dialog.
bool StoreLogin(const QString& home)
{
    CLoginData login;
    login.userType = Zadeve::UserType::Teacher;
    login.userID = 1;
    login.schoolname = "demo";
    login.username = RunningPlanner::Teacher.userName;
    login.password = RunningPlanner::Teacher.password;
    const QString settings = home + "/Zenta/Zadeve.conf";
    QSettings(settings, QSettings::IniFormat).setValue("Geometry", QRect(0, 0, 1366, 768));
    return RememberLogin(settings, login);
}

void PlannerStart(benchmark::State& state)
{
    MakeApplication();
    SampleSchool school;
    const QTemporaryDir home;
    if (!school.Start() || !StoreLogin(home.path()) || Measure("start-planner", home.path()).megabytes == 0)
        return state.SkipWithError("The planner doesn't start");

    Start planner;
    Start empty;
    for (auto _ : state) {
        const Start one = Measure("start-planner", home.path());
        const Start other = Measure("start-empty", home.path());
        state.SetIterationTime(one.seconds);
        planner = {planner.seconds + one.seconds, std::max(planner.megabytes, one.megabytes)};
        empty = {empty.seconds + other.seconds, std::max(empty.megabytes, other.megabytes)};
    }
    state.counters["empty_ms"] = 1000 * empty.seconds / state.iterations();
    state.counters["time_ratio"] = planner.seconds / empty.seconds;
    state.counters["MB"] = planner.megabytes;
    state.counters["memory_ratio"] = planner.megabytes / empty.megabytes;
}
BENCHMARK(PlannerStart)->UseManualTime()->Iterations(8)->Unit(benchmark::kMillisecond);

} // namespace
