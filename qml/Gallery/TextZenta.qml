import QtQuick 2.15

Text {
    color: stylesheet.text
    font.family: stylesheet.fontFamily
    font.pixelSize: stylesheet.fontPixelSize
    textFormat: Text.PlainText
}
