import QtQuick 2.15

// Outlines what can be filled in, and shows where the typing goes.
Rectangle {
    property Item input
    property bool hasError: false
    readonly property bool hasFocus: input !== null && input.activeFocus

    radius: stylesheet.radius
    color: stylesheet.surface
    border.width: hasError || hasFocus ? stylesheet.focusWidth : stylesheet.borderWidth
    border.color: hasError ? stylesheet.error : hasFocus ? stylesheet.focusColor : stylesheet.inputBorder
}
