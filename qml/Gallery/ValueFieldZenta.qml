import QtQuick 2.15
import QtQuick.Templates 2.15 as T
import QtQuick.Window 2.15

// A field for one short value, such as a time or a number. Entering it selects its text, so
// that typing replaces the value. Whoever reads what was typed calls `finish` afterwards.
TextInputZenta {
    id: control

    property string valueText
    // `activeFocus` isn't used because it misses a change when Tab wraps from the end of a dialog to its start.
    readonly property bool isEntered: Window.activeFocusItem === control
    property bool isHalfTyped: false

    // The user typed something and is done with it: he pressed Enter, went to another item or closed the dialog. A
    // message and another program only take the keyboard for a while, so `editingFinished` would come too early.
    signal typed()

    // Shows `valueText` again. When the typed text was refused, the border briefly takes the error colour.
    function finish(isAccepted) {
        if (!isAccepted)
            refusal.restart();
        isHalfTyped = false;
        showValue();
    }
    function showValue() {
        text = valueText;
        if (activeFocus)
            selectAll();
    }
    // A message lies in another layer of the window than the dialog that it covers.
    function layerOf(item) {
        while (item && item.parent !== T.ApplicationWindow.contentItem)
            item = item.parent;
        return item;
    }
    function endTyping() {
        if (!isHalfTyped)
            return;
        isHalfTyped = false;
        typed();
    }

    hasError: refusal.running
    onValueTextChanged: if (!isHalfTyped) showValue()
    onTextEdited: isHalfTyped = true
    onAccepted: endTyping()
    onEnabledChanged: if (!enabled) endTyping()
    onIsEnteredChanged: {
        if (!isEntered && layerOf(Window.activeFocusItem) === layerOf(control))
            endTyping();
        else if (isEntered && !readOnly && !isHalfTyped && focusReason !== Qt.ActiveWindowFocusReason)
            selectAll();
    }

    Timer {
        id: refusal

        interval: 1200
    }
}
