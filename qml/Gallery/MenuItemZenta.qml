import QtQuick 2.15

// A row of a menu or of a list to choose from.
BaseButtonZenta {
    id: control

    property url source
    // Keeps room for an image in a row that has none, so that the texts of a menu line up.
    property bool imageRoom: false
    property alias wrapMode: label.wrapMode

    leftPadding: stylesheet.marginLarge
    rightPadding: stylesheet.marginLarge
    topPadding: 0
    bottomPadding: 0
    baseColor: highlighted ? stylesheet.selection : "transparent"
    hoverColor: highlighted ? stylesheet.selection : stylesheet.surfaceHover

    property bool highlighted: false

    contentItem: Item {
        implicitWidth: label.x + label.implicitWidth
        implicitHeight: label.implicitHeight

        IconZenta {
            id: icon

            source: control.source
            color: control.textColor
            anchors.verticalCenter: parent.verticalCenter
        }
        TextZenta {
            id: label

            text: control.text
            color: control.textColor
            elide: Text.ElideRight
            x: control.imageRoom || control.source != "" ? icon.width + stylesheet.margin + stylesheet.marginSmall : 0
            width: parent.width - x
            anchors.verticalCenter: parent.verticalCenter
        }
    }
}
