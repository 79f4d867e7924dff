import QtQuick 2.15
import Gallery 1.0

// Opened by pressing anywhere in the window for 5 seconds: the way out when a
// damaged agenda no longer lets the user reach the settings.
Item {
    id: overlay

    property var actions: null

    visible: false

    Connections {
        target: overlay.actions
        function onResetActionRequested() { overlay.visible = true; }
    }

    component Choice: BaseButtonZenta {
        id: choice

        width: overlay.width
        height: overlay.height / 2
        background: Rectangle {
            color: choice.baseColor
            border.width: choice.visualFocus ? 2 * stylesheet.focusWidth : 0
            border.color: stylesheet.focusColor
        }
        contentItem: Title {
            text: choice.text
            color: choice.textColor
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
    Choice {
        baseColor: stylesheet.absent
        textColor: "white"
        text: qsTr("Terug naar fabrieksinstellingen: agenda wordt afgesloten \nAlle data die nog niet verzonden is naar de web gaat verloren!") + appData.retranslateString
        onClicked: {
            overlay.visible = false;
            appData.FactoryReset();
        }
    }
    Choice {
        y: overlay.height / 2
        baseColor: stylesheet.surface
        text: qsTr("Annuleer") + appData.retranslateString
        onClicked: overlay.visible = false
    }
}
