import QtQuick 2.15
import QtQuick.Window 2.15

// A field for one short value, such as a time or a number. Entering it selects its text, so
// that typing replaces the value. Whoever reads what was typed calls `finish` afterwards.
TextInputZenta {
    id: control

    property string valueText
    // `activeFocus` isn't used because it misses a change when Tab wraps from the end of a dialog to its start.
    readonly property bool isEntered: Window.activeFocusItem === control

    // Shows `valueText` again. When the typed text was refused, the border briefly takes the error colour.
    function finish(isAccepted) {
        if (!isAccepted)
            refusal.restart();
        text = Qt.binding(() => control.valueText);
        if (activeFocus)
            selectAll();
    }

    text: valueText
    hasError: refusal.running
    onIsEnteredChanged: if (isEntered && !readOnly && focusReason !== Qt.ActiveWindowFocusReason) selectAll()

    Timer {
        id: refusal

        interval: 1200
    }
}
