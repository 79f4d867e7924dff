import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.RadioButton {
    id: control

    // Makes the radio button lower, for use in long lists.
    property bool dense: false

    implicitWidth: label.x + Math.ceil(metrics.advanceWidth) + 1 + rightPadding
    implicitHeight: Math.max(dense ? stylesheet.px(32) : stylesheet.minimumButtonSize,
                             label.height + topPadding + bottomPadding)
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
        border.width: control.visualFocus ? stylesheet.focusWidth
            : control.checked ? stylesheet.px(2) : stylesheet.borderWidth
        border.color: control.visualFocus ? stylesheet.focusColor
            : control.checked ? stylesheet.accent : stylesheet.inputBorder

        Rectangle {
            anchors.centerIn: parent
            visible: control.checked
            width: parent.width / 2
            height: width
            radius: width / 2
            color: stylesheet.accent
        }
    }
    TextMetrics {
        id: metrics

        font: label.font
        text: control.text
    }
    // The label isn't the contentItem: the control would set its height while it wraps, which is a binding loop.
    TextZenta {
        id: label

        x: control.leftPadding + control.indicator.width + control.spacing
        y: Math.round((control.height - height) / 2)
        width: control.width - x - control.rightPadding
        font.weight: control.font.weight
        text: control.text
        wrapMode: Text.Wrap
    }
}
