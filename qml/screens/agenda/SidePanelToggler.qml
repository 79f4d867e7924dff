import QtQuick 2.15
import Gallery 1.0

// The strip between a view and its settings panel; a click shows or hides the panel.
BaseButtonZenta {
    id: control

    property bool open: false
    property bool onLeft: false

    implicitWidth: stylesheet.px(24)
    width: implicitWidth
    padding: 0
    toolTip: (open ? qsTr("Opties verbergen") : qsTr("Opties tonen")) + appData.retranslateString

    contentItem: Item {
        Column {
            anchors.centerIn: parent
            spacing: stylesheet.margin

            IconZenta {
                name: "Settings"
                size: stylesheet.iconSizeSmall
                color: stylesheet.textSecondary
            }
            IconZenta {
                name: control.open === control.onLeft ? "ArrowLeft" : "ArrowRight"
                size: stylesheet.iconSizeSmall
                color: stylesheet.textSecondary
            }
        }
    }
}
