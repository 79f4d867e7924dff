import QtQuick 2.15
import QtQuick.Layouts 1.15
import Gallery 1.0

// Ends a dialog whose changes took effect at once.
ButtonZenta {
    Layout.alignment: Qt.AlignRight | Qt.AlignBottom
    implicitWidth: stylesheet.px(stylesheet.smallScreen ? 56 : 88)
    text: qsTr("Ok") + appData.retranslateString
    accentuated: true
}
