import QtQuick 2.15
import QtQuick.Layouts 1.15
import Gallery 1.0

// A palette of colours on which black or white text is readable. The argument `color` is the present colour. The
// listener's colorClicked gets the choice; noColorClicked is called when the user wants no colour.
DialogFrame {
    id: frame

    property var present: undefined
    readonly property var hues: [0, 0.07, 0.13, 0.25, 0.4, 0.5, 0.58, 0.7, 0.78, 0.9]
    readonly property var shades: [[0.85, 0.9], [0.75, 0.8], [0.6, 0.68], [0.55, 0.5], [0.6, 0.36]]

    title: qsTr("Kleur") + appData.retranslateString
    preferredWidth: stylesheet.px(480)
    bodyHeight: shades.length * Math.max(swatches.cell, stylesheet.rowHeight)

    function init(args) {
        present = args.color;
    }

    Grid {
        id: swatches

        readonly property real cell: width / columns

        width: parent.width
        columns: 10

        Repeater {
            model: 50

            BaseButtonZenta {
                readonly property var shade: frame.shades[Math.floor(index / 10)]
                readonly property color value: Qt.hsla(frame.hues[index % 10], shade[0], shade[1], 1)

                implicitWidth: swatches.cell
                // A low window leaves the body less than its height.
                implicitHeight: swatches.parent.height / frame.shades.length
                Accessible.name: value
                // The colour is passed as a text, because a colour value refers to this property, which ends with the
                // dialog.
                onClicked: frame.listener.colorClicked(value.toString())

                background: Item {}
                contentItem: Rectangle {
                    readonly property bool pointedAt: parent.visualFocus || parent.hovered

                    radius: stylesheet.radius
                    color: stylesheet.hourColor(parent.value)
                    // Without an outline the palest colours can't be told from the dialog's background.
                    border.width: pointedAt ? stylesheet.focusWidth : stylesheet.borderWidth
                    border.color: pointedAt ? stylesheet.focusColor : Qt.darker(color, 1.15)

                    IconZenta {
                        anchors.centerIn: parent
                        visible: frame.present !== undefined
                            && frame.present.toString() === parent.parent.value.toString()
                        name: "Check"
                        size: stylesheet.iconSizeSmall
                        color: stylesheet.textOn(parent.color)
                    }
                }
                padding: 2
            }
        }
    }
    buttons: [
        LayoutSpacer {},
        ButtonZenta {
            text: qsTr("Geen kleur") + appData.retranslateString
            onClicked: frame.listener.noColorClicked()
        }
    ]
}
