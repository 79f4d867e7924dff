#include "Scenes.h"

#define ON_MONDAY "calendar.today = new Date(2026, 0, 13); calendar.setDate(new Date(2026, 0, 12)); "

const std::vector<Scene>& AllScenes()
{
    static const std::vector<Scene> scenes{
        {"calendar", ON_MONDAY "mainWindowData.calendar.checked = true"},
        {"day", ON_MONDAY "mainWindowData.day.checked = true"},
        {"recent-infos", ON_MONDAY "mainWindowData.recentInfos.checked = true"},
        {"week", ON_MONDAY "mainWindowData.week.checked = true"},
        {"week-listed", ON_MONDAY "appData.weekConfiguration.alignHours = false; mainWindowData.week.checked = true"},
        {"course", ON_MONDAY "mainWindowData.courseView.checked = true"},
        {"working", "showWorkingMessage('Downloaden gegevens...', 1, appData.downloadNotifier)"},
        {"message", "showMessage('Nieuwe versie beschikbaar', 'Uw huidige versie is 1.0. Wilt u upgraden naar de nieuwste versie: 1.1?')"},
        {"menu", ON_MONDAY "agenda.parent.children[0]"},
    };
    return scenes;
}
