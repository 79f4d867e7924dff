import QtQuick 2.15

// A heading with arrows to the previous and the next of what it names; a swipe
// does the same. What it shows between the arrows is the caller's.
Item {
    id: slider

    default property alias content: middle.data
    property string previousText
    property string nextText
    property bool arrowsVisible: true
    // The arrows stay near what they change, and where they are.
    property real span: stylesheet.px(480)
    readonly property real inset: Math.max(0, Math.round((width - span) / 2))

    signal previous()
    signal next()

    implicitHeight: stylesheet.minimumButtonSize

    ImageButtonZenta {
        id: previousButton

        x: slider.inset
        visible: slider.arrowsVisible
        anchors.verticalCenter: parent.verticalCenter
        image: "ArrowLeft"
        toolTip: slider.previousText
        onClicked: slider.previous()
        // The second of two quick clicks comes as this alone.
        onDoubleClicked: slider.previous()
    }
    Item {
        id: middle

        x: slider.inset + previousButton.width
        width: slider.width - 2 * x
        height: slider.height
    }
    ImageButtonZenta {
        visible: slider.arrowsVisible
        anchors.right: parent.right
        anchors.rightMargin: slider.inset
        anchors.verticalCenter: parent.verticalCenter
        image: "ArrowRight"
        toolTip: slider.nextText
        onClicked: slider.next()
        onDoubleClicked: slider.next()
    }
    DragHandler {
        property real distance: 0

        enabled: slider.arrowsVisible
        target: null
        yAxis.enabled: false
        onTranslationChanged: if (active) distance = translation.x
        onActiveChanged: {
            if (active) {
                distance = 0;
            } else if (Math.abs(distance) > stylesheet.minimumButtonSize) {
                if (distance > 0)
                    slider.previous();
                else
                    slider.next();
            }
        }
    }
}
