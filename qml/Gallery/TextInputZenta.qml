import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.TextField {
    id: control

    property bool hasError: false

    implicitWidth: Math.max(stylesheet.px(120), contentWidth + leftPadding + rightPadding)
    implicitHeight: Math.max(stylesheet.minimumButtonSize, contentHeight + topPadding + bottomPadding)
    leftPadding: stylesheet.margin
    rightPadding: stylesheet.margin
    color: stylesheet.text
    selectionColor: stylesheet.accent
    selectedTextColor: stylesheet.accentText
    placeholderTextColor: stylesheet.textSecondary
    verticalAlignment: TextInput.AlignVCenter
    selectByMouse: true
    opacity: enabled ? 1 : 0.45
    font.family: stylesheet.fontFamily
    font.pixelSize: stylesheet.fontPixelSize

    background: TextInputBorder { input: control; hasError: control.hasError }

    TextZenta {
        visible: control.length === 0 && control.preeditText === ""
        text: control.placeholderText
        color: control.placeholderTextColor
        elide: Text.ElideRight
        x: control.leftPadding
        width: control.width - control.leftPadding - control.rightPadding
        height: control.height
        verticalAlignment: Text.AlignVCenter
    }
}
