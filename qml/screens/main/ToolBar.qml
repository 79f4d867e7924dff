import QtQuick 2.15
import QtQuick.Window 2.15
import Gallery 1.0

// The tool bar, with one button for each action. Buttons that don't fit can be flicked into view, and the menu behind
// the first button lists all actions as well.
Rectangle {
    id: bar

    signal menuRequested(var menu)

    readonly property var menu: mainWindowData ? mainWindowData.toolBar : null

    // Returns the x position of the button that opens the given menu.
    function placeOf(opened) {
        const opener = opened === mainWindowData.exitMenu ? mainWindowData.exitLogout
                     : opened === mainWindowData.printMenu ? mainWindowData.printMenuAction : null;
        return (Array.from(buttons.children).find(button => button.shownAction === opener) || menuButton)
            .mapToItem(bar, 0, 0).x;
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

            // The buttons only show their texts when the bar is wide enough for the whole row.
            readonly property bool withTexts: bar.width >= stylesheet.px(1000)

            spacing: stylesheet.marginSmall

            Repeater {
                model: bar.menu

                ToolButtonZenta {
                    id: button

                    readonly property var shownAction: modelData
                    // The shortcut of a view is Ctrl with the button's position in the row.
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
                        // The click toggled the button, but the action decides whether it is checked.
                        checked = Qt.binding(() => modelData.checked);
                    }
                    onActiveFocusChanged: if (activeFocus) flickable.show(this)

                    Shortcut {
                        // On a Belgian or French keyboard the digits need Shift; the keys alone give these signs.
                        sequences: button.keys === "" ? [] : [button.keys, "Ctrl+" + "&é\"'("[index - 1]]
                        enabled: button.visible && button.keys !== "" && !dialogOpen
                        onActivated: modelData.Trigger()
                    }
                }
            }
        }
    }
}
