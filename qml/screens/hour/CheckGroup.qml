import QtQuick 2.15
import Gallery 1.0

// A class with a check box for all of its students, and one for each below it when
// it is opened. `students` is a list model with the roles display and checkState.
Column {
    id: group

    property string text
    property var students: null
    property int state: Qt.Unchecked
    property bool expanded: false
    property bool checkable: true

    signal stateChosen(int state)

    Item {
        width: parent.width
        height: stylesheet.minimumButtonSize

        ImageButtonZenta {
            id: expander

            readonly property int focusRank: 1

            image: group.expanded ? "ArrowDown" : "ArrowRight"
            imageSize: stylesheet.iconSizeSmall
            toolTip: (group.expanded ? qsTr("Leerlingen verbergen") : qsTr("Leerlingen tonen"))
                + appData.retranslateString
            onClicked: group.expanded = !group.expanded
        }
        CheckBoxZenta {
            id: all

            readonly property int focusRank: 0

            anchors { left: expander.right; right: parent.right }
            visible: group.checkable
            text: group.text
            font.weight: Font.DemiBold
            tristate: true
            checkState: group.state
            nextCheckState: () => checkState === Qt.Checked ? Qt.Unchecked : Qt.Checked
            // Qt never emits toggled for a check box with a nextCheckState.
            onClicked: {
                group.stateChosen(checkState);
                checkState = Qt.binding(() => group.state);
            }
        }
        TextZenta {
            anchors { left: expander.right; leftMargin: stylesheet.marginSmall; verticalCenter: parent.verticalCenter }
            visible: !group.checkable
            text: group.text
            font.weight: Font.DemiBold
        }
    }
    Grid {
        id: grid

        x: expander.width
        width: parent.width - x
        visible: group.expanded
        columns: Math.max(1, Math.floor(width / stylesheet.px(220)))
        flow: Grid.TopToBottom
        rows: Math.ceil(names.count / columns)

        Repeater {
            id: names

            model: group.expanded ? group.students : null

            CheckBoxZenta {
                readonly property int focusRank: 0

                width: grid.width / grid.columns
                dense: true
                text: model.display
                checked: model.checkState
                onToggled: model.checkState = checked
            }
        }
    }
}
