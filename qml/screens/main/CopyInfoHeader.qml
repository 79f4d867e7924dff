import QtQuick 2.15
import Gallery 1.0

// The bar above the agenda while the user chooses the hours that an info is copied to.
Rectangle {
    id: header

    // False while a dialog or a menu is open, because Escape then has to close that instead.
    property bool takesEscape: true

    function cancel() {
        appData.copyInfo = null;
    }

    height: visible ? Math.max(text.height, stylesheet.minimumButtonSize) + 2 * stylesheet.margin : 0
    visible: appData.copyInfo !== null
    color: stylesheet.selection

    Shortcut {
        sequence: "Escape"
        enabled: header.visible && header.takesEscape
        onActivated: header.cancel()
    }
    TextZenta {
        id: text

        x: stylesheet.marginLarge
        width: buttons.x - x - stylesheet.margin
        anchors.verticalCenter: parent.verticalCenter
        text: qsTr("Klik op de lesuren waarnaar je wil kopiëren.") + appData.retranslateString
        wrapMode: Text.Wrap
        font.weight: Font.DemiBold
    }
    Row {
        id: buttons

        x: parent.width - width - stylesheet.marginLarge
        anchors.verticalCenter: parent.verticalCenter
        spacing: stylesheet.margin

        ButtonZenta {
            text: qsTr("Annuleer") + appData.retranslateString
            onClicked: header.cancel()
        }
        ButtonZenta {
            text: qsTr("Bevestig") + appData.retranslateString
            accentuated: true
            onClicked: appData.copy()
        }
    }
}
