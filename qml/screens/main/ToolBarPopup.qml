import QtQuick 2.15
import QtQuick.Window 2.15
import Gallery 1.0

// The actions of a menu as a list below its button; a click beside it closes it.
FocusScope {
    id: popup

    property var menu: null
    property real buttonX: 0
    property Item focusBefore: null
    readonly property bool hasImages: menu === (mainWindowData ? mainWindowData.toolBar : null)

    visible: menu !== null
    onVisibleChanged: if (!visible && activeFocus) giveFocusBack(focusBefore)

    function toggle(other, x) {
        buttonX = x;
        if (!activeFocus)
            focusBefore = Window.activeFocusItem;
        menu = menu === other ? null : other;
        if (menu)
            list.forceActiveFocus();
    }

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

            Keys.onDownPressed: nextItemInFocusChain(true).forceActiveFocus(Qt.TabFocusReason)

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
                        Keys.onDownPressed: nextItemInFocusChain(true).forceActiveFocus(Qt.TabFocusReason)
                        Keys.onUpPressed: nextItemInFocusChain(false).forceActiveFocus(Qt.TabFocusReason)
                    }
                }
            }
        }
    }
}
