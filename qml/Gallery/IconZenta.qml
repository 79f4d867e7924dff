import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Controls.impl 2.15

// An image of qrc:/Images in the colour of the text beside it. The files are drawn
// in a grey that can be read on black and on white, for whoever shows them as they
// are; here they are tinted while loading, which needs no shader and so works with
// software rendering too.
ColorImage {
    property string name
    property int size: stylesheet.iconSize

    source: name === "" ? "" : "qrc:/Images/" + name
    // Qt only allows for dense screens by itself when the name ends in ".svg".
    sourceSize: Qt.size(size * stylesheet.devicePixelRatio, size * stylesheet.devicePixelRatio)
    width: size
    height: size
    color: stylesheet.text
    fillMode: Image.PreserveAspectFit
}
