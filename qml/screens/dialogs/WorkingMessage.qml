import QtQuick 2.15
import Gallery 1.0

// Says what the program is busy with; nothing below it can be used meanwhile.
Item {
    id: message

    property var dialog: null
    property bool cancelEnabled: false
    property var notifier: null
    property var follower: null
    property int percent: 0

    width: dialog ? dialog.width : 0
    height: dialog ? dialog.height : 0
    focus: true

    function init(args) {
        text.text = args.text;
        cancelEnabled = Boolean(args.cancelFlag);
        percent = 0;
        follow(args.notifier || null);
        forceActiveFocus();
    }
    // Follows the progress of another notifier. Progress comes from a worker thread, so a signal may still arrive when
    // this item is gone; the handler therefore reaches the item through a reference that is cleared here.
    function follow(other) {
        if (follower) {
            follower.message = null;
            notifier.Progress.disconnect(follower.hear);
        }
        const next = {message: message, hear: value => { if (next.message) next.message.percent = value; }};
        notifier = other;
        follower = other ? next : null;
        if (other)
            other.Progress.connect(next.hear);
    }
    function cancel() {
        if (cancelEnabled)
            mainWindowData.WorkingMessageCancelRequested();
    }

    Component.onDestruction: follow(null)

    Keys.onPressed: {
        event.accepted = true;
        if (event.key === Qt.Key_Escape || event.key === Qt.Key_Back)
            cancel();
    }
    Keys.onReleased: event.accepted = true
    MouseArea {
        anchors.fill: parent
        onWheel: wheel.accepted = true
    }

    TextZenta {
        id: text

        anchors.centerIn: parent
        width: parent.width - 2 * stylesheet.dialogMargin
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        color: stylesheet.lightText
        font.pixelSize: Math.round(stylesheet.fontPixelSize * 1.5)

        SequentialAnimation on opacity {
            running: message.visible && message.dialog !== null && !message.dialog.covered
            loops: Animation.Infinite

            NumberAnimation { from: 1; to: 0.5; duration: 1000 }
            NumberAnimation { from: 0.5; to: 1; duration: 1000 }
        }
    }
    ProgressBarZenta {
        anchors { top: text.bottom; topMargin: stylesheet.marginLarge; horizontalCenter: parent.horizontalCenter }
        width: parent.width - 2 * stylesheet.dialogMargin
        visible: message.notifier !== null && message.percent > 0
        value: message.percent
    }
    ButtonZenta {
        anchors {
            bottom: parent.bottom
            bottomMargin: stylesheet.dialogMargin
            horizontalCenter: parent.horizontalCenter
        }
        visible: message.cancelEnabled
        text: qsTr("Cancel") + appData.retranslateString
        onClicked: message.cancel()
    }
}
