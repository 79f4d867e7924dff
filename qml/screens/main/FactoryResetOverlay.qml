import QtQuick 2.15
import QtQuick.Window 2.15
import Zenta 1.0
import Gallery 1.0

// Offers a factory reset after the user has pressed anywhere in the window for 5 seconds. This is the way out when a
// damaged agenda no longer lets the user reach the settings.
Item {
    id: overlay

    property var actions: null
    property Item focusBefore: null

    visible: false

    function open() {
        if (!visible)
            focusBefore = Window.activeFocusItem;
        visible = true;
        cancel.forceActiveFocus(Qt.TabFocusReason);
    }
    function close() {
        visible = false;
        // If a dialog has opened below the overlay meanwhile, that dialog keeps the focus.
        if (reset.activeFocus || cancel.activeFocus)
            giveFocusBack(focusBefore);
    }
    // A thumb that rests on a tablet opens the overlay, and can press the red button as well.
    function ask() {
        messages.show({
            source: "MessageBox.qml",
            title: qsTr("Terug naar fabrieksinstellingen?"),
            text: qsTr("Wat nog niet verzonden is, gaat verloren."),
            buttons: CMessageBox.Yes | CMessageBox.No,
            defaultButton: CMessageBox.No,
            listener: {
                // The reset begins after the click, because it waits for the last upload, and meanwhile the question
                // is destroyed with the button that was clicked.
                buttonClicked: button => {
                    if (button === CMessageBox.Yes)
                        Qt.callLater(appData.FactoryReset);
                }
            }
        });
    }

    Shortcut {
        sequence: "Escape"
        enabled: overlay.visible
        onActivated: overlay.close()
    }
    Connections {
        target: overlay.actions
        function onResetActionRequested() { overlay.open(); }
    }

    // The buttons only know the left button of the mouse; the middle one would paste into a text behind them.
    MouseArea {
        anchors.fill: parent
        acceptedButtons: Qt.AllButtons
        onWheel: wheel.accepted = true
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
        id: reset

        KeyNavigation.tab: cancel
        KeyNavigation.backtab: cancel
        KeyNavigation.down: cancel
        baseColor: stylesheet.absent
        textColor: stylesheet.lightText
        text: qsTr("Terug naar fabrieksinstellingen: agenda wordt afgesloten \n"
                   + "Alle data die nog niet verzonden is naar de web gaat verloren!") + appData.retranslateString
        onClicked: {
            overlay.close();
            overlay.ask();
        }
    }
    Choice {
        id: cancel

        KeyNavigation.tab: reset
        KeyNavigation.backtab: reset
        y: overlay.height / 2
        baseColor: stylesheet.surface
        text: qsTr("Annuleer") + appData.retranslateString
        onClicked: overlay.close()
    }
}
