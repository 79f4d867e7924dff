import QtQuick 2.15

// Takes clicks like a MouseArea, but a finger or a pen clicks it only with a tap: a thumb that holds the tablet lies on
// whatever is at the edge. The mouse may be held down as long as one likes.
MouseArea {
    // Set this to false while a click does no harm.
    property bool tapsOnly: true
    // Noted when the press begins, because Qt says of every long press that it comes from a finger.
    property bool byMouse: false

    onPressed: byMouse = mouse.source === Qt.MouseEventNotSynthesized
    // Qt makes no click of a long press that is accepted.
    onPressAndHold: mouse.accepted = tapsOnly && !byMouse
}
