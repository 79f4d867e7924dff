import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// The tick that shows whether an info is dealt with. In the user's own agenda a click changes it.
IconZenta {
    id: mark

    property CInfo info: null
    property int pressHeight: stylesheet.rowHeight

    name: info && info.read ? "Read" : "Unread"
    size: stylesheet.iconSizeSmall

    function toggle() {
        if (info && info.readEditable)
            info.read = !info.read;
    }

    TapArea {
        anchors.centerIn: parent
        width: stylesheet.rowHeight
        height: mark.pressHeight
        visible: mark.enabled && mark.info !== null && mark.info.readEditable
        onClicked: {
            mark.toggle();
            ignoreSecondHalf();
        }
    }
}
