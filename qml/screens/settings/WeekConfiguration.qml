import QtQuick 2.15
import Gallery 1.0

SidePanel {
    id: panel

    readonly property var configuration: appData.weekConfiguration

    title: qsTr("Opties weekplanning") + appData.retranslateString

    CheckBoxZenta {
        width: parent.width
        text: qsTr("Verberg de lessen zonder items") + appData.retranslateString
        checked: !panel.configuration.showEmpty
        onToggled: panel.configuration.showEmpty = !checked
    }
    CheckBoxZenta {
        width: parent.width
        text: qsTr("Compacte beeldmodus") + appData.retranslateString
        checked: !panel.configuration.alignHours
        onToggled: panel.configuration.alignHours = !checked
    }
    ShownInfos {
        width: parent.width
        configuration: panel.configuration
    }
}
