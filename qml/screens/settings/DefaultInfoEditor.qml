import QtQuick 2.15
import Gallery 1.0

// Edits the default info in the argument `info`. Every keystroke changes its text at once.
DialogFrame {
    id: frame

    property var info: null

    title: qsTr("Standaard item") + appData.retranslateString
    preferredWidth: stylesheet.px(520)
    bodyHeight: column.contentHeight

    function init(args) {
        info = args.info;
        input.text = info.text;
        input.forceActiveFocus();
        input.cursorPosition = input.length;
    }
    function cancel() {
        Qt.inputMethod.commit();
        dialog.close();
    }

    ScrollColumn {
        id: column

        anchors.fill: parent

        TextZenta {
            width: parent.width
            text: frame.info && frame.info.category ? frame.info.category.name : ""
            font.weight: Font.DemiBold
        }
        TextEditZenta {
            id: input

            width: parent.width
            onTextChanged: if (activeFocus && frame.info) frame.info.text = text
        }
    }
    buttons: OkButton { onClicked: frame.cancel() }
}
