import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// Adds an hour that isn't in the timetable to a day, and opens the hour editor for it.
BaseButtonZenta {
    id: control

    property CDay day: null
    // Makes the button a stop of ListKeys; Tab reaches it after all hours.
    readonly property int focusRank: 1

    visible: day !== null
    height: visible ? implicitHeight : 0
    text: qsTr("Buiten lessenrooster") + appData.retranslateString
    toolTip: label.truncated ? text : ""
    focusPolicy: Qt.ClickFocus
    padding: stylesheet.marginSmall
    onClicked: {
        if (agenda.takesChoices)
            customDialog.show({source: "HourEditorDialog.qml", hour: day.AddCustomHour()});
    }

    function identity() {
        return day ? "add " + day.date.getTime() : "";
    }

    contentItem: Item {
        implicitHeight: stylesheet.iconSize

        IconZenta {
            id: icon

            anchors.verticalCenter: parent.verticalCenter
            x: stylesheet.margin
            name: "Add"
            size: stylesheet.iconSizeSmall
            color: stylesheet.textSecondary
        }
        TextZenta {
            id: label

            anchors {
                left: icon.right
                leftMargin: stylesheet.marginSmall
                right: parent.right
                verticalCenter: parent.verticalCenter
            }
            text: control.text
            color: stylesheet.textSecondary
            elide: Text.ElideRight
        }
    }
}
