import QtQuick 2.15
import QtQuick.Layouts 1.15
import Gallery 1.0

// Shown while an info is being copied to other hours.
Rectangle {
    height: visible ? row.implicitHeight + 2 * stylesheet.margin : 0
    visible: appData.copyInfo !== null
    color: stylesheet.selection

    RowLayout {
        id: row

        anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter }
        anchors.leftMargin: stylesheet.marginLarge
        anchors.rightMargin: stylesheet.marginLarge
        spacing: stylesheet.margin

        TextZenta {
            Layout.fillWidth: true
            text: qsTr("Klik op de lesuren waarnaar je wil kopiëren.") + appData.retranslateString
            wrapMode: Text.Wrap
            font.weight: Font.DemiBold
        }
        ButtonZenta {
            text: qsTr("Annuleer") + appData.retranslateString
            onClicked: appData.copyInfo = null
        }
        ButtonZenta {
            text: qsTr("Bevestig") + appData.retranslateString
            accentuated: true
            onClicked: appData.copy()
        }
    }
}
