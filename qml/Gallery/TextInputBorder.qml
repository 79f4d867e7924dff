import QtQuick 2.15

// The border of an input field. Its colour shows that the field has the focus or an error.
Rectangle {
    property Item input
    property bool hasError: false
    readonly property bool hasFocus: input !== null && input.activeFocus

    radius: stylesheet.radius
    color: stylesheet.surface
    border.width: hasError || hasFocus ? stylesheet.focusWidth : stylesheet.borderWidth
    border.color: hasError ? stylesheet.error : hasFocus ? stylesheet.focusColor : stylesheet.inputBorder
}
