import QtQuick 2.15
import QtQuick.Templates 2.15 as T

// A progress bar from 0 to 100 that shows the percentage as text.
T.ProgressBar {
    id: control

    to: 100
    implicitWidth: stylesheet.px(240)
    implicitHeight: stylesheet.rowHeight

    background: Rectangle {
        radius: stylesheet.radius
        color: stylesheet.surface
        border.width: stylesheet.borderWidth
        border.color: stylesheet.inputBorder
    }
    contentItem: Item {
        Rectangle {
            width: control.visualPosition * parent.width
            height: parent.height
            radius: stylesheet.radius
            color: stylesheet.selection
            border.width: stylesheet.borderWidth
            border.color: stylesheet.accent
        }
        TextZenta {
            anchors.centerIn: parent
            text: Math.round(control.value) + "%"
            font.weight: Font.DemiBold
        }
    }
}
