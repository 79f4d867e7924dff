#include "Scenes.h"

#define ON_MONDAY "calendar.today = new Date(2026, 0, 13); calendar.setDate(new Date(2026, 0, 12)); "
#define CALENDAR ON_MONDAY "mainWindowData.calendar.checked = true; "
#define HOUR(row) CALENDAR "const hours = appData.GetDay(calendar.showDate).hours;" \
                           "const hour = hours.data(hours.index(" #row ", 0), 256); "

const std::vector<Scene>& AllScenes()
{
    static const std::vector<Scene> scenes{
        {"calendar", CALENDAR},
        {"day", ON_MONDAY "mainWindowData.day.checked = true"},
        {"recent-infos", ON_MONDAY "mainWindowData.recentInfos.checked = true"},
        {"week", ON_MONDAY "mainWindowData.week.checked = true"},
        {"week-listed", ON_MONDAY "appData.weekConfiguration.alignHours = false; appData.weekConfiguration.showConfig = true;"
                                  "mainWindowData.week.checked = true"},
        {"course", ON_MONDAY "mainWindowData.courseView.checked = true"},
        {"week-items-only", ON_MONDAY "appData.weekConfiguration.showEmpty = false; mainWindowData.week.checked = true"},
        {"menu", CALENDAR "menuRequested(mainWindowData.toolBar)"},
        {"copying", HOUR(0) "appData.copyInfo = hour.infos[0]\n"
                            "agenda.day.hourAt(3).activate()"},
        {"hour-editor", HOUR(0) "customDialog.show({source: 'HourEditorDialog.qml', hour: hour})"},
        {"custom-hour", HOUR(7) "customDialog.show({source: 'HourEditorDialog.qml', hour: hour})"},
        {"new-info", HOUR(0) "customDialog.show({source: 'HourEditorDialog.qml', hour: hour});"
                             "customDialog.content.addInfo()"},
        {"colour", HOUR(0) "customDialog.show({source: 'ColorDialog.qml'})"},
        {"targets", HOUR(4) "customDialog.show({source: 'InfoStudentTarget.qml', info: hour.infos[0]})"},
        {"attendance", HOUR(0) "customDialog.show({source: 'AbsentDialog.qml', model: hour.absentModel})"},
        {"students", HOUR(0) "customDialog.show({source: 'StudentConfigurator.qml', model: hour.studentCourseScheduleModel})"},
        {"planning", HOUR(0) "customDialog.show({source: 'PlanningAssistentDialog.qml', hour: hour})"},
        {"settings", CALENDAR "mainWindowData.configuration.Trigger()"},
        {"default-info", CALENDAR "customDialog.show({source: 'DefaultInfoEditor.qml', info: appData.defaultInfos.data(appData.defaultInfos.index(0, 0), 256)})"},
        {"settings-end", CALENDAR "appData.zadeveUpdater.lastVersion = '1.1.0.0'; customDialog.show({source: 'BaseConfigurationDialog.qml',"
                                  "configuration: appData.dayConfiguration}); customDialog.content.settings.scrollToEnd()"},
        {"recent-infos-settings", CALENDAR "customDialog.show({source: 'RecentInfosConfigurationDialog.qml',"
                                           "configuration: appData.recentInfosConfiguration})"},
        {"courses", CALENDAR "chooseStudent()"},
        {"classes", CALENDAR "switcher().courseClicked(appData.GetOwnCourses(calendar.showDate).qmlList[2])"},
        {"student-list", CALENDAR "switcher().classClicked(appData.GetOwnCourses(calendar.showDate).qmlList[0].courseClasses[0])"},
        {"student-agenda", CALENDAR "appData.ShowStudent(appData.GetOwnCourses(calendar.showDate).qmlList[0].courseClasses[0].students[3])"},
        {"sign-in", "showWorkingMessage('Inloggen...', 0, null);"
                    "messages.show({source: 'PasswordDialog.qml', login: appData.testLogin})"},
        {"question", CALENDAR "customDialog.show({source: 'MessageBox.qml', title: 'Nieuwe schaalfactor',"
                              "text: 'Wilt u de nieuwe schaalfactor behouden?', buttons: 0x14000, defaultButton: 0x10000})"},
        {"working", "showWorkingMessage('Downloaden gegevens...', 1, appData.downloadNotifier); appData.downloadNotifier.Progress(42)"},
        {"reset", "mainWindowData.resetActionRequested()"},
    };
    return scenes;
}
