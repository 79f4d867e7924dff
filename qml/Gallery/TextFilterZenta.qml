import QtQuick 2.15

// A search field that narrows a list while the user types. The list asks `accepts` whether an entry stays.
TextInputZenta {
    id: control

    leftPadding: stylesheet.iconSize + stylesheet.margin
    rightPadding: clear.visible ? clear.width : stylesheet.margin

    function accepts(text) {
        // Unlike `text`, this has the word that a keyboard on the screen is still composing.
        const words = control.displayText.toLowerCase().split(" ");
        const where = text.toLowerCase();
        return words.every(word => where.indexOf(word) >= 0);
    }

    IconZenta {
        x: stylesheet.margin
        anchors.verticalCenter: parent.verticalCenter
        name: "Search"
        size: stylesheet.iconSizeSmall
        color: stylesheet.textSecondary
    }
    ImageButtonZenta {
        id: clear

        visible: control.text !== ""
        anchors.right: parent.right
        height: parent.height
        focusPolicy: Qt.NoFocus
        image: "Close"
        imageSize: stylesheet.iconSizeSmall
        onClicked: control.clear()
    }
}
