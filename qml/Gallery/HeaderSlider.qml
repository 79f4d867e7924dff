import QtQuick 2.15

// A heading between a "previous" and a "next" arrow; a swipe does the same as the arrows. The slider's children are
// shown between the arrows.
Item {
    id: slider

    default property alias content: middle.data
    property string previousText
    property string nextText
    // The greatest width from arrow to arrow. It is fixed, so that the arrows stay near the heading and don't move when
    // the heading changes.
    property real span: stylesheet.px(480)
    readonly property real inset: Math.max(0, Math.round((width - span) / 2))

    signal previous()
    signal next()

    implicitHeight: stylesheet.minimumButtonSize

    ImageButtonZenta {
        id: previousButton

        x: slider.inset
        anchors.verticalCenter: parent.verticalCenter
        image: "ArrowLeft"
        toolTip: slider.previousText
        onClicked: slider.previous()
        // Qt reports the second of two quick clicks only as a double click.
        onDoubleClicked: slider.previous()
    }
    Item {
        id: middle

        x: slider.inset + previousButton.width
        width: slider.width - 2 * x
        height: slider.height
    }
    ImageButtonZenta {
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
