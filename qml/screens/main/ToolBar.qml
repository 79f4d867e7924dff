import QtQuick 2.15
import QtQuick.Window 2.15
import Gallery 1.0

// One button for each action; what doesn't fit can be flicked into view and stands
// in the menu behind the first button as well.
Rectangle {
    id: bar

    signal menuRequested(var menu)

    readonly property var menu: mainWindowData ? mainWindowData.toolBar : null

    // Where the button is that opens a menu.
    function placeOf(opened) {
        const opener = opened === mainWindowData.exitMenu ? mainWindowData.exitLogout
                     : opened === mainWindowData.printMenu ? mainWindowData.printMenuAction : null;
        return (Array.from(buttons.children).find(button => button.shownAction === opener) || menuButton).mapToItem(bar, 0, 0).x;
    }

    height: stylesheet.minimumButtonSize + stylesheet.margin
    gradient: stylesheet.toolBarGradient

    Rectangle {
        anchors.bottom: parent.bottom
        width: parent.width
        height: stylesheet.borderWidth
        color: stylesheet.border
    }

    ToolButtonZenta {
        id: menuButton

        x: stylesheet.marginSmall
        anchors.verticalCenter: parent.verticalCenter
        visible: bar.menu !== null
        source: "qrc:/Images/ToolBar"
        text: qsTr("Menu") + appData.retranslateString
        onClicked: bar.menuRequested(bar.menu)
    }
    Flickable {
        id: flickable

        anchors { left: menuButton.right; right: parent.right; top: parent.top; bottom: parent.bottom }
        anchors.margins: stylesheet.marginSmall
        contentWidth: buttons.width
        contentHeight: height
        flickableDirection: Flickable.HorizontalFlick
        boundsBehavior: Flickable.StopAtBounds
        clip: true

        function show(button) {
            contentX = Math.max(0, Math.min(contentX, button.x), button.x + button.width - width);
        }

        Row {
            id: buttons

            // Texts where the whole row still fits with them.
            readonly property bool withTexts: bar.width >= stylesheet.px(1000)

            spacing: stylesheet.marginSmall

            Repeater {
                model: bar.menu

                ToolButtonZenta {
                    id: button

                    readonly property var shownAction: modelData
                    // The views have Ctrl and their place in the row.
                    readonly property string keys: modelData.checkable ? "Ctrl+" + index : ""

                    visible: modelData.visible && !modelData.separator
                    enabled: modelData.enabled
                    checkable: modelData.checkable
                    checked: modelData.checked
                    showText: buttons.withTexts && (modelData.checkable || modelData === mainWindowData.today)
                    source: modelData.icon === "" ? "" : Qt.resolvedUrl(modelData.icon)
                    text: modelData.text.replace("&", "")
                    toolTip: keys !== "" ? text + " (" + keys + ")" : showText ? "" : text
                    onClicked: {
                        modelData.Trigger();
                        // The click switched the button over; the action's group decides.
                        checked = Qt.binding(() => modelData.checked);
                    }
                    onActiveFocusChanged: if (activeFocus) flickable.show(this)

                    Shortcut {
                        sequence: button.keys
                        enabled: button.visible && button.keys !== "" && !dialogOpen
                        onActivated: modelData.Trigger()
                    }
                }
            }
        }
    }
}
