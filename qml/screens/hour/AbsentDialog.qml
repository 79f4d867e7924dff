import QtQuick 2.15
import QtQuick.Layouts 1.15
import QtQuick.Templates 2.15 as T
import Zenta 1.0
import Gallery 1.0

// The attendance of one hour. Arguments: `model`, the hour's registrations, and `hourText`.
DialogFrame {
    id: frame

    property var model: null
    property string hourText
    readonly property bool wide: width > stylesheet.px(620)
    readonly property int rowHeight: wide ? stylesheet.minimumButtonSize : 2 * stylesheet.minimumButtonSize
    readonly property int typeWidth: stylesheet.px(wide ? 104 : 84)

    title: qsTr("Aanwezigen") + (wide && hourText !== "" ? " – " + hourText : "") + appData.retranslateString
    preferredWidth: stylesheet.px(820)
    bodyHeight: header.height + Math.max(1, list.count) * rowHeight

    function init(args) {
        model = args.model;
        hourText = args.hourText || "";
        model.update();
    }
    function stateColor(state) {
        switch (state) {
        case CAbsentType.Present: return stylesheet.present;
        case CAbsentType.TooLate: return stylesheet.tooLate;
        case CAbsentType.Absent: return stylesheet.absent;
        default: return stylesheet.notExpected;
        }
    }

    // Those who are there step back, so that the others stand out.
    function fill(state) {
        const colour = stateColor(state);
        return state === CAbsentType.Present ? Qt.tint(stylesheet.surface, Qt.rgba(colour.r, colour.g, colour.b, 0.2)) : colour;
    }

    // One button for each kind of attendance.
    component Types: Row {
        id: types

        spacing: 2

        property var current: null

        signal chosen(var type)
        // By the keyboard.
        signal reached()

        Repeater {
            id: kinds

            model: appData.absentTypes

            BaseButtonZenta {
                readonly property bool on: types.current === modelData

                implicitWidth: Math.min(frame.typeWidth, Math.floor(header.width / Math.max(1, kinds.count)) - types.spacing)
                implicitHeight: stylesheet.minimumButtonSize - 4
                padding: 2
                text: model.display
                baseColor: on ? frame.fill(modelData.state) : stylesheet.surface
                hoverColor: on ? baseColor : stylesheet.surfaceHover
                borderColor: on ? frame.stateColor(modelData.state) : stylesheet.border
                Accessible.checked: on
                onClicked: types.chosen(modelData)
                onVisualFocusChanged: if (visualFocus) types.reached()

                contentItem: TextZenta {
                    text: parent.text
                    color: parent.on ? stylesheet.textOn(parent.baseColor) : stylesheet.text
                    font.pixelSize: stylesheet.fontPixelSizeSmall
                    font.weight: parent.on ? Font.DemiBold : Font.Normal
                    horizontalAlignment: Text.AlignHCenter
                    verticalAlignment: Text.AlignVCenter
                    wrapMode: Text.WordWrap
                    maximumLineCount: 2
                    elide: Text.ElideRight
                }
            }
        }
    }

    Column {
        id: header

        width: parent.width
        bottomPadding: stylesheet.margin
        spacing: stylesheet.margin

        TextZenta {
            width: parent.width
            visible: frame.model !== null && frame.model.isSubmitted
            text: qsTr("De aanwezigheden zijn reeds ingediend.") + appData.retranslateString
            font.weight: Font.DemiBold
            wrapMode: Text.Wrap
        }
        Item {
            width: parent.width
            height: frame.rowHeight

            TextZenta {
                height: frame.wide ? parent.height : parent.height / 2
                verticalAlignment: Text.AlignVCenter
                text: qsTr("Alle leerlingen") + appData.retranslateString
                color: stylesheet.textSecondary
            }
            Types {
                anchors { right: parent.right; bottom: parent.bottom; bottomMargin: 1 }
                onChosen: frame.model.setTypeForAll(type)
            }
        }
    }
    ListView {
        id: list

        anchors { fill: parent; topMargin: header.height }
        model: frame.model
        boundsBehavior: Flickable.StopAtBounds
        clip: true

        T.ScrollBar.vertical: ScrollBarZenta { beside: list }

        delegate: Item {
            id: row

            readonly property var registration: modelData

            width: header.width
            height: frame.rowHeight

            Rectangle {
                width: parent.width
                height: stylesheet.borderWidth
                color: stylesheet.border
            }
            TextZenta {
                width: frame.wide ? parent.width - kinds.width - stylesheet.margin : parent.width
                height: frame.wide ? parent.height : parent.height / 2
                verticalAlignment: Text.AlignVCenter
                text: model.display
                elide: Text.ElideRight
            }
            Types {
                id: kinds

                anchors { right: parent.right; bottom: parent.bottom; bottomMargin: 1 }
                current: row.registration.type
                onChosen: row.registration.type = type
                onReached: list.positionViewAtIndex(index, ListView.Contain)
            }
        }
        TextZenta {
            width: parent.width
            visible: list.count === 0
            text: qsTr("Er zijn geen leerlingen voor dit lesuur.") + appData.retranslateString
            color: stylesheet.textSecondary
            wrapMode: Text.Wrap
        }
    }
    buttons: [
        LayoutSpacer { Layout.fillHeight: false },
        ButtonZenta {
            text: qsTr("Annuleer") + appData.retranslateString
            onClicked: frame.dialog.close()
        },
        ButtonZenta {
            text: qsTr("Registreer") + appData.retranslateString
            accentuated: true
            enabled: list.count > 0
            onClicked: {
                if (frame.model.save())
                    frame.dialog.close();
                else
                    customDialog.show({source: "MessageBox.qml", text: qsTr("Opslaan is mislukt."), buttons: CMessageBox.Ok});
            }
        }
    ]
}
