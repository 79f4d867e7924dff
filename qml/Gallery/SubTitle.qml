import QtQuick 2.15

TextZenta {
    font.pixelSize: stylesheet.fontPixelSizeSubTitle
    font.weight: Font.DemiBold
    wrapMode: Text.Wrap
}
