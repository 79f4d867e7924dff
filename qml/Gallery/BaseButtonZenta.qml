import QtQuick 2.15
import QtQuick.Templates 2.15 as T

// The base of all buttons. It is never smaller than a finger can hit, shows the keyboard's focus as a frame, reacts to
// Enter as well as to the space bar, and only creates its tool tip when that is needed.
T.AbstractButton {
    id: control

    property color baseColor: "transparent"
    property color hoverColor: stylesheet.surfaceHover
    property color pressedColor: stylesheet.surfacePressed
    property color borderColor: "transparent"
    property color focusColor: stylesheet.focusColor
    property color textColor: stylesheet.text
    property string toolTip
    // Shows the focus frame. A row of buttons that holds the focus as a whole sets this on the selected button.
    property bool focusVisible: visualFocus

    implicitWidth: Math.max(stylesheet.minimumButtonSize, implicitContentWidth + leftPadding + rightPadding)
    implicitHeight: Math.max(stylesheet.minimumButtonSize, implicitContentHeight + topPadding + bottomPadding)
    padding: stylesheet.margin
    spacing: stylesheet.margin
    focusPolicy: Qt.StrongFocus
    hoverEnabled: true
    opacity: enabled ? 1 : 0.45
    font.family: stylesheet.fontFamily
    font.pixelSize: stylesheet.fontPixelSize

    Accessible.name: text !== "" ? text : toolTip

    Keys.onReturnPressed: press()
    Keys.onEnterPressed: press()
    onPressed: tip.isDismissed = true
    onHoveredChanged: tip.isDismissed = false

    function press() {
        if (checkable)
            toggle();
        clicked();
    }

    background: Rectangle {
        radius: stylesheet.radius
        color: control.down ? control.pressedColor : control.hovered ? control.hoverColor : control.baseColor
        border.width: control.focusVisible ? stylesheet.focusWidth : stylesheet.borderWidth
        border.color: control.focusVisible ? control.focusColor : control.borderColor
    }

    Loader {
        id: tip

        // A press hides the tool tip, which would otherwise cover the menu that the click opens.
        property bool isDismissed: false

        active: control.toolTip !== "" && control.hovered && !isDismissed
        sourceComponent: ToolTipZenta {
            parent: control
            text: control.toolTip
            visible: true
        }
    }
}
