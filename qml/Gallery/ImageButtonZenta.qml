import QtQuick 2.15

// A button that shows only an image; `toolTip` says what it does.
BaseButtonZenta {
    id: control

    property string image
    property int imageSize: stylesheet.iconSize

    padding: 0

    contentItem: Item {
        implicitWidth: control.imageSize
        implicitHeight: control.imageSize

        IconZenta {
            anchors.centerIn: parent
            name: control.image
            size: control.imageSize
            color: control.textColor
        }
    }
}
