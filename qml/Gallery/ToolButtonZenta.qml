import QtQuick 2.15

// A button of the tool bar: an image and, where there is room for it, its text.
BaseButtonZenta {
    id: control

    property url source
    property bool showText: false

    toolTip: showText ? "" : text
    leftPadding: showText ? stylesheet.margin + stylesheet.marginSmall : stylesheet.margin
    rightPadding: leftPadding
    topPadding: 0
    bottomPadding: 0
    textColor: checked ? stylesheet.toolBarSelectionText : stylesheet.toolBarText
    focusColor: stylesheet.toolBarFocusColor
    baseColor: checked ? stylesheet.toolBarSelection : "transparent"
    hoverColor: checked ? stylesheet.toolBarSelection
        : Qt.rgba(stylesheet.toolBarText.r, stylesheet.toolBarText.g, stylesheet.toolBarText.b, 0.12)
    pressedColor: checked ? stylesheet.toolBarSelection
        : Qt.rgba(stylesheet.toolBarText.r, stylesheet.toolBarText.g, stylesheet.toolBarText.b, 0.2)

    contentItem: Item {
        implicitWidth: icon.width + (control.showText ? control.spacing + label.implicitWidth : 0)
        implicitHeight: icon.height

        IconZenta {
            id: icon

            source: control.source
            color: control.textColor
            anchors.verticalCenter: parent.verticalCenter
            x: control.showText ? 0 : (parent.width - width) / 2
        }
        TextZenta {
            id: label

            visible: control.showText
            text: control.text
            color: control.textColor
            font.weight: Font.Medium
            anchors.verticalCenter: parent.verticalCenter
            x: icon.width + control.spacing
        }
    }
}
