import QtQuick 2.15
import Gallery 1.0

// A labelled field for a whole number between `from` and `to`. Any other text is replaced by the previous value.
Row {
    id: field

    property alias text: label.text
    property int value: 0
    property int from: 0
    property int to: 100

    signal edited(int number)

    spacing: stylesheet.margin

    function takeOver() {
        const number = /^\s*\d+\s*$/.test(input.text) ? Number(input.text) : NaN;
        const isValid = number >= from && number <= to;
        input.finish(isValid);
        if (isValid && number !== value)
            edited(number);
    }

    TextZenta {
        id: label

        height: input.height
        verticalAlignment: Text.AlignVCenter
        visible: text !== ""
    }
    ValueFieldZenta {
        id: input

        implicitWidth: stylesheet.px(80)
        inputMethodHints: Qt.ImhDigitsOnly
        valueText: field.value
        Accessible.name: label.text
        // A new number may bring up a question. Neither the click nor the key that ended the
        // typing may take the focus away from it.
        onTyped: Qt.callLater(field.takeOver)
        Keys.onPressed: {
            if ([Qt.Key_Return, Qt.Key_Enter, Qt.Key_Tab, Qt.Key_Backtab].includes(event.key)) {
                field.takeOver();
                event.accepted = !activeFocus;
            }
        }
    }
}
