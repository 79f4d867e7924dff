import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.ToolTip {
    id: control

    x: parent ? Math.round((parent.width - implicitWidth) / 2) : 0
    y: parent ? parent.height + stylesheet.marginSmall : 0
    implicitWidth: Math.min(contentItem.implicitWidth + 2 * padding, stylesheet.px(320))
    implicitHeight: contentItem.implicitHeight + 2 * padding
    margins: stylesheet.marginSmall
    padding: stylesheet.margin
    delay: 500
    // The tool tip doesn't close on Escape, so that the key reaches the dialog or the view below it.
    closePolicy: T.Popup.CloseOnPressOutsideParent

    contentItem: TextZenta {
        text: control.text
        color: stylesheet.background
        font.pixelSize: stylesheet.fontPixelSizeSmall
        wrapMode: Text.Wrap
    }
    background: Rectangle {
        color: stylesheet.text
        radius: stylesheet.radius
    }
}
