import QtQuick 2.15
import QtQuick.Window 2.15
import Gallery 1.0
import "Navigation.js" as Navigation

// The actions of a menu as a list below its button; a click beside it closes it.
FocusScope {
    id: popup

    property var menu: null
    property real buttonX: 0
    property Item focusBefore: null
    property bool hadFocusFrame: false
    readonly property bool hasImages: menu === (mainWindowData ? mainWindowData.toolBar : null)

    visible: menu !== null
    onVisibleChanged: if (!visible && activeFocus) giveFocusBack(focusBefore, hadFocusFrame)

    function toggle(other, x) {
        buttonX = x;
        if (!activeFocus) {
            focusBefore = Window.activeFocusItem;
            hadFocusFrame = focusBefore !== null && focusBefore.visualFocus === true;
        }
        menu = menu === other ? null : other;
        if (menu)
            list.forceActiveFocus();
    }
    // The focus goes round within the menu, because Escape no longer closes it once the focus is outside.
    function moveFocus(step) {
        const entries = Array.from(rows.children).filter(row => row.activeFocusOnTab && row.visible && row.enabled);
        if (step < 0)
            entries.reverse();
        const next = entries[(entries.findIndex(row => row.activeFocus) + 1) % entries.length];
        if (!next)
            return;
        next.forceActiveFocus(Qt.TabFocusReason);
        Navigation.reveal(list, next, Qt.rect(0, 0, next.width, next.height), 0);
    }

    Keys.onDownPressed: moveFocus(1)
    Keys.onUpPressed: moveFocus(-1)
    Keys.onTabPressed: moveFocus(1)
    Keys.onBacktabPressed: moveFocus(-1)
    Keys.onPressed: {
        if (event.key === Qt.Key_Escape || event.key === Qt.Key_Back) {
            popup.menu = null;
            event.accepted = true;
        }
    }
    MouseArea {
        anchors.fill: parent
        onPressed: popup.menu = null
        onWheel: wheel.accepted = true
    }
    Rectangle {
        x: Math.max(0, Math.min(popup.buttonX, popup.width - width))
        radius: stylesheet.radius
        width: rows.width + 2 * stylesheet.borderWidth
        height: Math.min(rows.height + 2 * stylesheet.marginSmall, popup.height)
        color: stylesheet.surface
        border.width: stylesheet.borderWidth
        border.color: stylesheet.inputBorder

        Flickable {
            id: list

            anchors { fill: parent; topMargin: stylesheet.marginSmall; bottomMargin: stylesheet.marginSmall }
            anchors.leftMargin: stylesheet.borderWidth
            contentHeight: rows.height
            boundsBehavior: Flickable.StopAtBounds
            clip: true

            Column {
                id: rows

                readonly property real widest: {
                    let width = 0;
                    for (let i = 0; i < children.length; ++i)
                        width = Math.max(width, children[i].visible ? children[i].implicitWidth : 0);
                    return width;
                }
                width: widest

                Repeater {
                    model: popup.menu

                    MenuItemZenta {
                        width: rows.width
                        visible: modelData.visible && !modelData.separator
                        enabled: modelData.enabled
                        source: modelData.icon === "" ? "" : Qt.resolvedUrl(modelData.icon)
                        imageRoom: popup.hasImages
                        highlighted: modelData.checkable && modelData.checked
                        text: modelData.text.replace("&", "")
                        onClicked: {
                            const action = modelData;
                            popup.menu = null;
                            action.Trigger();
                        }
                        Keys.onTabPressed: popup.moveFocus(1)
                        Keys.onBacktabPressed: popup.moveFocus(-1)
                    }
                }
            }
        }
    }
}
