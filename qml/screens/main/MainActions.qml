import QtQuick 2.15

// Carries out the actions of the tool bar and its menus. The five view actions aren't handled here: Agenda.qml reads
// which of them is checked.
Item {
    id: main

    property var actions: null

    signal menuRequested(var menu)
    signal studentRequested()

    component On: Connections {
        property string action
        property var run

        target: main.actions ? main.actions[action] : null
        function onTriggered() { run(); }
    }

    On { action: "exitLogout"; run: () => main.menuRequested(main.actions.exitMenu) }
    On { action: "exit"; run: () => appData.Close() }
    On { action: "logout"; run: () => appData.SwitchLogin() }
    On { action: "downloadExternalTests"; run: () => appData.downloadExternalTests() }
    On { action: "studentZadeve"; run: () => main.studentRequested() }
    On {
        action: "configuration"
        run: () => customDialog.show({
            source: "BaseConfigurationDialog.qml",
            configuration: appData.dayConfiguration,
            listener: { ok: () => customDialog.close() }
        })
    }
    On { action: "printMenuAction"; run: () => main.menuRequested(main.actions.printMenu) }
    On { action: "print"; run: () => appData.Print() }
    On { action: "printPreview"; run: () => appData.PrintPreview() }
    On { action: "printPDF"; run: () => appData.PrintPDF() }
    On {
        action: "today"
        run: () => {
            calendar.setDate(new Date());
            // On the button, the next Return would jump back to today.
            agenda.followView();
        }
    }
}
