import QtQuick 2.15

// A text with a link that the keyboard can follow as well: Tab reaches it, and Return opens it.
TextZenta {
    id: control

    // The address that the keys open; empty when the text has no link.
    property string firstLink

    activeFocusOnTab: firstLink !== ""
    textFormat: Text.StyledText
    linkColor: stylesheet.accent
    wrapMode: Text.Wrap

    Accessible.role: firstLink !== "" ? Accessible.Link : Accessible.StaticText
    Accessible.name: text
    Keys.onReturnPressed: linkActivated(firstLink)
    Keys.onEnterPressed: linkActivated(firstLink)
    Keys.onSpacePressed: linkActivated(firstLink)

    Rectangle {
        anchors { fill: parent; margins: -stylesheet.marginSmall }
        visible: control.activeFocus
        radius: stylesheet.radius
        color: "transparent"
        border.width: stylesheet.focusWidth
        border.color: stylesheet.focusColor
    }
}
