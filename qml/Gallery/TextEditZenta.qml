import QtQuick 2.15
import QtQuick.Templates 2.15 as T

// A text of several lines that grows with what is typed. Tab goes on to the next
// field, so that a form can be filled in without the mouse.
T.TextArea {
    id: control

    implicitWidth: stylesheet.px(240)
    implicitHeight: Math.max(stylesheet.minimumButtonSize, contentHeight + topPadding + bottomPadding)
    padding: stylesheet.margin
    topPadding: stylesheet.px(11)
    bottomPadding: topPadding
    color: stylesheet.text
    selectionColor: stylesheet.accent
    selectedTextColor: stylesheet.accentText
    placeholderTextColor: stylesheet.textSecondary
    wrapMode: TextEdit.Wrap
    textFormat: TextEdit.PlainText
    // A field that selects keeps all movements, but a finger's has to scroll what the field lies in.
    selectByMouse: !finger.active
    font.family: stylesheet.fontFamily
    font.pixelSize: stylesheet.fontPixelSize

    Keys.onTabPressed: nextItemInFocusChain(true).forceActiveFocus(Qt.TabFocusReason)
    Keys.onBacktabPressed: nextItemInFocusChain(false).forceActiveFocus(Qt.BacktabFocusReason)

    PointHandler {
        id: finger

        acceptedDevices: PointerDevice.TouchScreen
    }
    // Without `selectByMouse` the field selects no word by itself.
    TapHandler {
        acceptedDevices: PointerDevice.TouchScreen
        onDoubleTapped: control.selectWord()
    }

    background: TextInputBorder { input: control }

    TextZenta {
        visible: control.length === 0 && control.preeditText === ""
        text: control.placeholderText
        color: control.placeholderTextColor
        x: control.leftPadding
        y: control.topPadding
        width: control.width - control.leftPadding - control.rightPadding
        elide: Text.ElideRight
    }
}
