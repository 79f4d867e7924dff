import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.ScrollBar {
    id: control

    // The list that this bar scrolls. The bar stands in the margin beside the list: if rows made room for it they could
    // change their height, and with that the need for a scroll bar.
    required property Flickable beside

    parent: beside.parent
    x: beside.x + beside.width
    y: beside.y
    height: beside.height
    implicitWidth: stylesheet.smallScreen ? stylesheet.marginSmall : stylesheet.margin
    padding: 1
    minimumSize: 0.08
    visible: beside.visible && size < 1

    contentItem: Rectangle {
        radius: width / 2
        color: stylesheet.inputBorder
        opacity: control.pressed ? 1 : control.hovered ? 0.8 : 0.45
    }
}
