import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.CheckBox {
    id: control

    // Makes the check box lower, for use in long lists.
    property bool dense: false

    implicitWidth: label.x + Math.ceil(metrics.advanceWidth) + 1 + rightPadding
    implicitHeight: Math.max(dense ? stylesheet.px(32) : stylesheet.minimumButtonSize,
                             label.height + topPadding + bottomPadding)
    padding: stylesheet.marginSmall
    spacing: stylesheet.margin
    hoverEnabled: true
    opacity: enabled ? 1 : 0.45

    indicator: Rectangle {
        readonly property bool marked: control.checkState !== Qt.Unchecked

        x: control.leftPadding
        y: (control.height - height) / 2
        width: stylesheet.px(20)
        height: width
        radius: stylesheet.marginSmall
        color: marked ? stylesheet.accent : control.hovered ? stylesheet.surfaceHover : stylesheet.surface
        border.width: control.visualFocus ? stylesheet.focusWidth : stylesheet.borderWidth
        border.color: control.visualFocus ? stylesheet.focusColor : marked ? stylesheet.accent : stylesheet.inputBorder

        IconZenta {
            anchors.centerIn: parent
            visible: parent.marked
            name: control.checkState === Qt.PartiallyChecked ? "Partial" : "Check"
            size: stylesheet.iconSizeSmall
            color: stylesheet.accentText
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
