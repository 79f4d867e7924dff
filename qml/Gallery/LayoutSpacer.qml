import QtQuick 2.15
import QtQuick.Layouts 1.15

// Takes the room that the other items of a layout leave.
Item {
    Layout.fillWidth: true
    Layout.fillHeight: true
}
