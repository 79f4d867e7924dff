import QtQuick 2.15
import QtQuick.Layouts 1.15
import Zenta 1.0
import Gallery 1.0

// A question or a message. Arguments: `title`, `text`, `buttons` (a set of
// CMessageBox.ButtonType), `labels` (other texts, by button), and `defaultButton`
// with `timeout` in seconds, after which that button is pressed. With `isNews`, for
// a message that the user didn't ask for, no button has the focus at first.
DialogFrame {
    id: box

    property string text
    property int buttonSet: 0
    property var labels: ({})
    property int defaultButton: 0
    property int secondsLeft: 0
    property string news
    // The click was meant for what lay there a moment ago.
    readonly property bool staysOnClickBeside: news !== ""

    preferredWidth: stylesheet.px(480)
    bodyHeight: message.text === "" ? 0 : message.implicitHeight
    closable: false

    function init(args) {
        title = args.title || "";
        text = args.text || "";
        buttonSet = args.buttons;
        labels = args.labels || {};
        if (args.defaultButton) {
            defaultButton = args.defaultButton;
            secondsLeft = args.timeout || 15;
            countdown.start();
        }
        if (args.isNews) {
            news = [title, text].filter(part => part !== "").join("\n");
            return;
        }
        for (let i = 0; i < choices.count; ++i)
            if (choices.itemAt(i).visible && (!defaultButton || choices.itemAt(i).value === defaultButton))
                return choices.itemAt(i).forceActiveFocus(Qt.TabFocusReason);
    }
    function press(button) {
        const told = listener;
        countdown.stop();
        dialog.close();
        if (told && told.buttonClicked)
            told.buttonClicked(button);
    }
    function cancel() {
        press(CMessageBox.Cancel);
    }
    // A question that is taken away unanswered gets its default answer, if it has one.
    function reset() {
        if (countdown.running)
            press(defaultButton);
    }
    function label(button) {
        if (labels[button])
            return labels[button];
        return button === CMessageBox.Yes ? qsTr("Ja") : button === CMessageBox.No ? qsTr("Nee") : qsTr("Ok");
    }

    // The buttons keep the focus, so the arrows scroll a long text from there.
    Keys.onUpPressed: scroll.flick(0, 600)
    Keys.onDownPressed: scroll.flick(0, -600)

    Timer {
        id: countdown

        interval: 1000
        repeat: true
        onTriggered: if (--box.secondsLeft <= 0) box.press(box.defaultButton)
    }

    ScrollColumn {
        id: scroll

        anchors.fill: parent

        TextZenta {
            id: message

            width: scroll.width
            text: box.text
            wrapMode: Text.Wrap
        }
    }
    buttons: Repeater {
        id: choices

        model: [CMessageBox.Yes, CMessageBox.No, CMessageBox.Ok]

        ButtonZenta {
            readonly property int value: modelData

            Layout.fillWidth: true
            Layout.preferredWidth: 1
            visible: (box.buttonSet & value) !== 0
            accentuated: value !== CMessageBox.No
            text: box.label(value) + (box.defaultButton === value
                ? " (" + box.secondsLeft + qsTr(" sec") + ")" : "") + appData.retranslateString
            onClicked: box.press(value)
        }
    }
}
