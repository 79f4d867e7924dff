import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Controls.impl 2.15

// An image of qrc:/Images, tinted in the colour of the text beside it. Tinting happens while the image loads, which
// needs no shader and so works with software rendering too. The files themselves are drawn in a grey that is readable
// on black and on white, for places that show them untinted.
ColorImage {
    property string name
    property int size: stylesheet.iconSize

    source: name === "" ? "" : "qrc:/Images/" + name
    // Qt only scales an image for high-density screens by itself when its name ends in ".svg".
    sourceSize: Qt.size(size * stylesheet.devicePixelRatio, size * stylesheet.devicePixelRatio)
    width: size
    height: size
    color: stylesheet.text
    fillMode: Image.PreserveAspectFit
}
