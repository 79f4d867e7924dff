import QtQuick 2.15
import QtQuick.Layouts 1.15
import Gallery 1.0

// The frame of every dialog: a title, a body, and a row of buttons. The body is `bodyHeight` high as far as the window
// allows, and its items lay themselves out.
FocusScope {
    id: frame

    property var dialog: null
    property var listener: null
    // False from the moment of closing on, while the dialog fades out.
    readonly property bool open: dialog !== null && dialog.inUse
    property string title
    property real preferredWidth: stylesheet.dialogWidth
    property real bodyHeight: 0
    property bool closable: true
    default property alias body: bodyItem.data
    property alias buttons: buttonRow.data

    readonly property real availableWidth: dialog ? dialog.width - 2 * stylesheet.dialogMargin : preferredWidth
    readonly property real availableHeight: dialog ? dialog.height - 2 * stylesheet.dialogMargin : bodyHeight
    readonly property real frameHeight: header.height + (buttonsHeight > 0 ? buttonsHeight + stylesheet.marginLarge : 0)
                                        + 2 * stylesheet.marginLarge

    // The buttons take one row; a dialog whose buttons wrap sets another height.
    property real buttonsHeight: buttonRow.children.length > 0 ? stylesheet.minimumButtonSize : 0

    width: Math.min(preferredWidth, availableWidth)
    height: Math.min(frameHeight + bodyHeight, availableHeight)

    Rectangle {
        anchors.fill: parent
        color: stylesheet.background
        border.width: stylesheet.borderWidth
        border.color: stylesheet.inputBorder
        radius: stylesheet.radius
    }
    MouseArea {
        anchors.fill: parent
    }

    Item {
        id: header

        x: stylesheet.marginLarge
        y: stylesheet.marginLarge
        width: parent.width - 2 * x
        height: visible
            ? Math.max(titleText.implicitHeight, closeButton.visible ? closeButton.height - stylesheet.margin : 0)
              + stylesheet.margin : 0
        visible: frame.title !== ""

        Title {
            id: titleText

            width: parent.width - (closeButton.visible ? closeButton.width : 0)
            text: frame.title
        }
        ImageButtonZenta {
            id: closeButton

            anchors.right: parent.right
            y: -stylesheet.margin
            visible: frame.closable
            focusPolicy: Qt.NoFocus
            image: "Close"
            toolTip: qsTr("Sluiten") + appData.retranslateString
            onClicked: frame.dialog.cancel()
        }
    }
    Item {
        id: bodyItem

        x: stylesheet.marginLarge
        y: header.y + header.height
        width: parent.width - 2 * x
        height: frame.height - frame.frameHeight
    }
    RowLayout {
        id: buttonRow

        height: frame.buttonsHeight
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: stylesheet.marginLarge }
        spacing: stylesheet.margin
    }
}
