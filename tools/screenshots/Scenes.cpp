#include "Scenes.h"

#include "app/hub/CLoginBase.h"
#include "model/agenda/CHour.h"
#include "planner/RunningPlanner.h"

#define VIEW(name) "mainWindowData." #name ".checked = true;"
#define EDITOR(hour) "customDialog.show({source: 'HourEditorDialog.qml', hour: " hour "})\n"
#define FIRST_OF(model) model ".data(" model ".index(0, 0), 256)"
#define STUDENTS "switcher().classClicked(lesson.course.courseClasses[0])\n"

const std::vector<Scene>& AllScenes()
{
    using Start = Scene::Start;
    static const std::vector<Scene> scenes{
        {"calendar", VIEW(calendar)},
        {"day", VIEW(day) "appData.dayConfiguration.options = CDayConfiguration.O_ShowCourseStartEnd"
                          " | CDayConfiguration.O_ShowCategoryName"},
        {"day-off", "calendar.moveDays(7 - calendar.showDate.getDay())"},
        {"recent-infos", VIEW(recentInfos)},
        {"week",
            VIEW(week) "appData.weekConfiguration.alignHours = true; appData.weekConfiguration.showConfig = false"},
        {"week-listed",
            VIEW(week) "appData.weekConfiguration.alignHours = false; appData.weekConfiguration.showConfig = true"},
        {"week-items-only", VIEW(week) "appData.weekConfiguration.showEmpty = false"},
        {"week-times", VIEW(week) "appData.dayConfiguration.options = CDayConfiguration.O_ShowCourseStartEnd"},
        {"course", VIEW(courseView) "appData.courseViewConfiguration.activeCourseID = lesson.course.id"},
        {"menu", "menuRequested(mainWindowData.toolBar)"},
        {"exit-menu", "mainWindowData.exitLogout.Trigger()"},
        {"copying", "appData.copyInfo = lesson.infos[0]\n agenda.day.hourAt(3).activate()"},
        {"hour-editor", EDITOR("lesson")},
        {"custom-hour", EDITOR("agenda.day.day.AddCustomHour()")},
        {"new-info", EDITOR("lesson") "customDialog.content.addInfo()"},
        {"colour", "customDialog.show({source: 'ColorDialog.qml'})"},
        {"targets", "customDialog.show({source: 'InfoStudentTarget.qml', info: lesson.infos[0]})"},
        {"targets-of-school", "customDialog.show({source: 'InfoStudentTarget.qml',"
                              "info: agenda.day.day.AddCustomHour().AddInfo(" FIRST_OF("appData.infoCategories") ")})"},
        {"attendance",
            "customDialog.show({source: 'AbsentDialog.qml', model: lesson.absentModel, hourText: lesson.displayText})"},
        {"students",
            "customDialog.show({source: 'StudentConfigurator.qml', model: lesson.studentCourseScheduleModel})"},
        {"planning", "customDialog.show({source: 'PlanningAssistentDialog.qml', hour: lesson})"},
        {"settings", "mainWindowData.configuration.Trigger()"},
        {"settings-end", "mainWindowData.configuration.Trigger()\n customDialog.content.settings.scrollToEnd()"},
        {"scale-question",
            "mainWindowData.configuration.Trigger()\n customDialog.content.settings.setScaleFactor(125)"},
        {"default-info",
            "customDialog.show({source: 'DefaultInfoEditor.qml', info: " FIRST_OF("appData.defaultInfos") "})"},
        {"recent-infos-settings", "customDialog.show({source: 'RecentInfosConfigurationDialog.qml',"
                                  " configuration: appData.recentInfosConfiguration})"},
        {"courses", "mainWindowData.studentZadeve.Trigger()"},
        {"classes", "customDialog.show({source: 'ClassDialog.qml', classes: Array.from(lesson.course.courseClasses)})"},
        {"student-list", STUDENTS},
        {"student-agenda", STUDENTS "customDialog.content.choose(customDialog.content.entries[0])"},
        {"working", "showWorkingMessage('Downloaden gegevens...', 1, appData.downloadNotifier);"
                    " appData.downloadNotifier.Progress(42)"},
        {"reset", "mainWindowData.resetActionRequested()"},
        {"student-week", VIEW(week), Start::Student},
        {"student-hour", EDITOR("lesson"), Start::Student},
        {"parents", "", Start::Parents},
        {"sign-in", "messages.show({source: 'PasswordDialog.qml', login: login})", Start::Window},
    };
    return scenes;
}

bool Scene::StartPlanner(RunningPlanner& planner, const char* language) const
{
    const QStringList arguments{QString("-Language:") + language};
    switch (start) {
    case Start::Lesson: return planner.Start(RunningPlanner::Teacher, arguments);
    case Start::Student: return planner.Start(RunningPlanner::Student, arguments);
    case Start::Parents: return planner.Start(RunningPlanner::Parents, arguments);
    case Start::Window: break;
    }
    return planner.OpenWindow(arguments);
}

bool Scene::Play(RunningPlanner& planner) const
{
    if (start == Start::Window)
        planner.Name("login", &planner.Hub().GetAppLogin());
    else if (!planner.ShowLesson([](Zadeve::CHour& hour) { return hour.GetInfos().size() > 1; }))
        return false;
    for (const QString& line : QString(script).split('\n', Qt::SkipEmptyParts)) {
        planner.Run(line);
        planner.Settle();
        if (planner.Hub().IsLoggedIn() && !planner.Hub().IsUserDataReady() && !planner.WaitUntilIdle())
            return false;
    }
    return true;
}
