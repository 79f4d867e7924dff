import QtQuick 2.15
import QtQuick.Layouts 1.15
import Gallery 1.0

// The button that closes a dialog whose changes have already taken effect.
ButtonZenta {
    Layout.alignment: Qt.AlignRight | Qt.AlignBottom
    implicitWidth: stylesheet.px(stylesheet.smallScreen ? 56 : 88)
    text: qsTr("Ok") + appData.retranslateString
    accentuated: true
}
