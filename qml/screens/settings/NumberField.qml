import QtQuick 2.15
import Gallery 1.0

// A whole number between `from` and `to` with a text before it. Anything else that
// is typed is put back.
Row {
    id: field

    property alias text: label.text
    property int value: 0
    property int from: 0
    property int to: 100

    signal edited(int number)

    spacing: stylesheet.margin

    function edit(typed) {
        const number = /^\d+$/.test(typed) ? Number(typed) : value;
        if (number !== value && number >= from && number <= to)
            edited(number);
        input.text = Qt.binding(() => field.value);
    }

    TextZenta {
        id: label

        height: input.height
        verticalAlignment: Text.AlignVCenter
        visible: text !== ""
    }
    TextInputZenta {
        id: input

        implicitWidth: stylesheet.px(80)
        inputMethodHints: Qt.ImhDigitsOnly
        text: field.value
        Accessible.name: label.text
        onEditingFinished: field.edit(text)
    }
}
