import QtQuick 2.15

TextZenta {
    font.pixelSize: stylesheet.fontPixelSizeTitle
    font.weight: Font.DemiBold
    wrapMode: Text.Wrap
}
