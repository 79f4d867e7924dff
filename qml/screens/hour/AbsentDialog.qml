import QtQuick 2.15
import QtQuick.Layouts 1.15
import QtQuick.Templates 2.15 as T
import Zenta 1.0
import Gallery 1.0

// The attendance of one hour. Arguments: `model`, the hour's registrations, and `hourText`.
//
// Up and Down go from student to student, Left and Right set the kind of attendance. In the
// row of all students they only point at a kind, and Space chooses it.
DialogFrame {
    id: frame

    property var model: null
    property string hourText
    // A click beside the dialog would forget the attendance of the whole class.
    readonly property bool staysOnClickBeside: true
    // What a row leaves the kinds of attendance, and each of them, when a student's name has enough room beside them.
    // Where that is too little, the name gets a line of its own.
    readonly property real roomForTypes: width - 2 * stylesheet.marginLarge - stylesheet.px(216)
    readonly property real typeRoom: roomForTypes / Math.max(1, forAll.count) - forAll.spacing
    readonly property bool wide: typeRoom >= stylesheet.px(72)
    readonly property int rowHeight: wide ? stylesheet.minimumButtonSize : 2 * stylesheet.minimumButtonSize
    readonly property int typeWidth: wide ? Math.min(typeRoom, stylesheet.px(104)) : stylesheet.px(84)
    // The padding leaves room for the highlight around the current student.
    readonly property int rowPadding: stylesheet.px(wide ? 8 : 4)

    title: qsTr("Aanwezigen") + (wide && hourText !== "" ? " – " + hourText : "") + appData.retranslateString
    preferredWidth: stylesheet.px(820)
    bodyHeight: header.height + Math.max(1, list.count) * rowHeight

    function init(args) {
        model = args.model;
        hourText = args.hourText || "";
        model.update();
        if (list.count > 0)
            list.forceActiveFocus();
    }
    function stateColor(state) {
        switch (state) {
        case CAbsentType.Present: return stylesheet.present;
        case CAbsentType.TooLate: return stylesheet.tooLate;
        case CAbsentType.Absent: return stylesheet.absent;
        default: return stylesheet.notExpected;
        }
    }

    // "Present" gets a pale colour, so that the students who aren't there stand out.
    function fill(state) {
        const colour = stateColor(state);
        return state === CAbsentType.Present
            ? Qt.tint(stylesheet.surface, Qt.rgba(colour.r, colour.g, colour.b, 0.2)) : colour;
    }

    // One button for each kind of attendance.
    component Types: Row {
        id: types

        spacing: 2

        property var current: null
        // The index of the button that shows the focus frame, or -1.
        property int pointedAt: -1
        readonly property int count: kinds.count
        readonly property int share: Math.floor((header.width - 2 * frame.rowPadding) / Math.max(1, kinds.count))

        signal chosen(var type)

        function currentIndex() {
            for (let i = 0; i < count; ++i)
                if (kinds.itemAt(i).on)
                    return i;
            return -1;
        }
        function beside(index, step) {
            return Math.max(0, Math.min(index + step, count - 1));
        }
        function choose(index) {
            chosen(kinds.itemAt(index).type);
        }

        Repeater {
            id: kinds

            model: appData.absentTypes

            BaseButtonZenta {
                readonly property var type: modelData
                readonly property bool on: types.current === type

                implicitWidth: Math.min(frame.typeWidth, types.share - types.spacing)
                implicitHeight: stylesheet.minimumButtonSize - 4
                padding: 1
                text: model.display
                baseColor: on ? frame.fill(modelData.state) : stylesheet.surface
                hoverColor: on ? baseColor : stylesheet.surfaceHover
                borderColor: on ? frame.stateColor(modelData.state) : stylesheet.border
                Accessible.checked: on
                focusPolicy: Qt.NoFocus
                focusVisible: index === types.pointedAt
                onClicked: types.chosen(type)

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
                x: frame.rowPadding
                height: frame.wide ? parent.height : parent.height / 2
                verticalAlignment: Text.AlignVCenter
                text: qsTr("Alle leerlingen") + appData.retranslateString
                color: stylesheet.textSecondary
            }
            Types {
                id: forAll

                property int position: 0

                anchors { right: parent.right; bottom: parent.bottom; bottomMargin: 1; rightMargin: frame.rowPadding }
                activeFocusOnTab: true
                pointedAt: activeFocus ? position : -1
                onChosen: frame.model.setTypeForAll(type)
                Keys.onLeftPressed: position = beside(position, -1)
                Keys.onRightPressed: position = beside(position, 1)
                Keys.onSpacePressed: choose(position)
                Keys.onDownPressed: list.goTo(0)
            }
        }
    }
    ListView {
        id: list

        anchors { fill: parent; topMargin: header.height }
        model: frame.model
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        activeFocusOnTab: true
        keyNavigationEnabled: false
        highlightFollowsCurrentItem: false

        readonly property int page: Math.max(1, Math.floor(height / frame.rowHeight) - 1)

        function goTo(row) {
            currentIndex = Math.max(0, Math.min(row, count - 1));
            positionViewAtIndex(currentIndex, ListView.Contain);
            forceActiveFocus();
        }

        Keys.onPressed: {
            const row = {
                [Qt.Key_Up]: currentIndex - 1,
                [Qt.Key_Down]: currentIndex + 1,
                [Qt.Key_PageUp]: currentIndex - page,
                [Qt.Key_PageDown]: currentIndex + page,
                [Qt.Key_Home]: 0,
                [Qt.Key_End]: count - 1
            }[event.key];
            event.accepted = row !== undefined;
            if (event.key === Qt.Key_Up && row < 0)
                forAll.forceActiveFocus();
            else if (event.accepted)
                goTo(row);
        }

        T.ScrollBar.vertical: ScrollBarZenta { beside: list }

        delegate: Item {
            id: row

            readonly property var registration: modelData

            width: header.width
            height: frame.rowHeight

            function step(direction) {
                kinds.choose(kinds.beside(kinds.currentIndex(), direction));
            }

            Keys.onLeftPressed: step(-1)
            Keys.onRightPressed: step(1)

            Rectangle {
                width: parent.width
                height: stylesheet.borderWidth
                color: stylesheet.border
            }
            Rectangle {
                anchors.fill: parent
                visible: row.activeFocus
                radius: stylesheet.radius
                color: stylesheet.selection
            }
            TextZenta {
                x: frame.rowPadding
                width: (frame.wide ? kinds.x : parent.width) - 2 * x
                height: frame.wide ? parent.height : parent.height / 2
                verticalAlignment: Text.AlignVCenter
                text: model.display
                wrapMode: Text.Wrap
                elide: Text.ElideRight
            }
            Types {
                id: kinds

                anchors { right: parent.right; bottom: parent.bottom; bottomMargin: 2; rightMargin: frame.rowPadding }
                current: row.registration.type
                pointedAt: row.activeFocus && current ? currentIndex() : -1
                onChosen: {
                    row.registration.type = type;
                    list.goTo(index);
                }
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
    // "Registreer" comes first in the tab order, so that one Return too many doesn't cancel the attendance.
    buttons: Row {
        Layout.alignment: Qt.AlignRight
        layoutDirection: Qt.RightToLeft
        spacing: stylesheet.margin

        ButtonZenta {
            text: qsTr("Registreer") + appData.retranslateString
            accentuated: true
            enabled: list.count > 0
            onClicked: {
                if (frame.model.save())
                    frame.dialog.close();
                else
                    customDialog.show({source: "MessageBox.qml", text: qsTr("Opslaan is mislukt."),
                                       buttons: CMessageBox.Ok});
            }
        }
        ButtonZenta {
            text: qsTr("Annuleer") + appData.retranslateString
            onClicked: frame.dialog.close()
        }
    }
}
