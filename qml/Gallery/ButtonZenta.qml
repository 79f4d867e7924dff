import QtQuick 2.15

// A button with a text and, when `image` names one, an image before it.
BaseButtonZenta {
    id: control

    property string image
    // Gives the button the accent colour, to mark it as the one that most people want to press.
    property bool accentuated: false

    leftPadding: stylesheet.smallScreen ? stylesheet.margin : stylesheet.marginLarge
    rightPadding: leftPadding
    baseColor: accentuated ? stylesheet.accent : stylesheet.surface
    hoverColor: accentuated ? Qt.darker(stylesheet.accent, 1.1) : stylesheet.surfaceHover
    pressedColor: accentuated ? Qt.darker(stylesheet.accent, 1.2) : stylesheet.surfacePressed
    borderColor: accentuated ? stylesheet.accent : stylesheet.inputBorder
    textColor: accentuated ? stylesheet.accentText : stylesheet.text

    contentItem: Item {
        implicitWidth: icon.width + icon.gap + label.implicitWidth
        implicitHeight: Math.max(icon.height, label.implicitHeight)

        IconZenta {
            id: icon

            readonly property int gap: visible ? control.spacing : 0

            visible: name !== ""
            name: control.image
            size: visible ? Math.round(stylesheet.iconSize * 0.83) : 0
            color: control.textColor
            x: Math.max(0, (parent.width - parent.implicitWidth) / 2)
            anchors.verticalCenter: parent.verticalCenter
        }
        TextZenta {
            id: label

            text: control.text
            color: control.textColor
            font.weight: control.accentuated ? Font.DemiBold : Font.Medium
            elide: Text.ElideRight
            x: icon.x + icon.width + icon.gap
            width: Math.min(implicitWidth, parent.width - x)
            anchors.verticalCenter: parent.verticalCenter
        }
    }
}
