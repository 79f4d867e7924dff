import QtQuick 2.15

// Outlines what can be filled in, and shows where the typing goes.
Rectangle {
    property Item input

    radius: stylesheet.radius
    color: stylesheet.surface
    border.width: input && input.activeFocus ? stylesheet.focusWidth : stylesheet.borderWidth
    border.color: input && input.activeFocus ? stylesheet.focusColor : stylesheet.inputBorder
}
