import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.ScrollBar {
    id: control

    implicitWidth: Math.round(stylesheet.margin * 1.25)
    implicitHeight: implicitWidth
    padding: 2
    minimumSize: 0.08
    visible: size < 1

    contentItem: Rectangle {
        radius: width / 2
        color: stylesheet.inputBorder
        opacity: control.pressed ? 1 : control.hovered ? 0.8 : 0.45
    }
}
