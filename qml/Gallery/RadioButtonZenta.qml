import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.RadioButton {
    id: control

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: Math.max(stylesheet.minimumButtonSize, implicitContentHeight + topPadding + bottomPadding)
    padding: stylesheet.marginSmall
    spacing: stylesheet.margin
    hoverEnabled: true
    opacity: enabled ? 1 : 0.45

    indicator: Rectangle {
        x: control.leftPadding
        y: (control.height - height) / 2
        width: stylesheet.px(20)
        height: width
        radius: width / 2
        color: control.hovered ? stylesheet.surfaceHover : stylesheet.surface
        border.width: control.visualFocus ? stylesheet.focusWidth : control.checked ? stylesheet.px(2) : stylesheet.borderWidth
        border.color: control.visualFocus ? stylesheet.focusColor : control.checked ? stylesheet.accent : stylesheet.inputBorder

        Rectangle {
            anchors.centerIn: parent
            visible: control.checked
            width: parent.width / 2
            height: width
            radius: width / 2
            color: stylesheet.accent
        }
    }
    contentItem: TextZenta {
        leftPadding: control.indicator.width + control.spacing
        text: control.text
        wrapMode: Text.Wrap
        verticalAlignment: Text.AlignVCenter
    }
}
