import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// The body of the hour editor: the hour's time, its colour, and an InfoEditor for each of its infos.
ScrollColumn {
    id: editor

    property CHour hour: null
    readonly property bool isFocusHidden: visible && focusItem !== null && !focusItem.visible

    signal copyRequested(CInfo info)

    // Puts the cursor into an info that was just added.
    function edit(info) {
        for (let row = 0; row < infos.count; ++row)
            if (infos.get(row).info === info)
                editors.itemAt(row).edit();
    }
    function editorAt(row) {
        return editors.itemAt(row);
    }
    function day(date) {
        return calendar.dayAbbreviation(date) + " " + Qt.formatDateTime(date, "dd/MM hh:mm");
    }
    function isSameDay(one, other) {
        return Qt.formatDate(one, "yyyyMMdd") === Qt.formatDate(other, "yyyyMMdd");
    }
    function timeText() {
        if (isNaN(hour.start) || isNaN(hour.end))
            return hour.courseHour.hourNumber;
        return day(hour.start) + " - "
            + (isSameDay(hour.start, hour.end) ? Qt.formatTime(hour.end, "hh:mm") : day(hour.end));
    }

    spacing: stylesheet.margin + stylesheet.marginSmall
    onHourChanged: {
        infos.clear();
        for (let i = 0; hour && i < hour.infos.length; ++i)
            infos.append({info: hour.infos[i]});
    }

    ListModel {
        id: infos

        dynamicRoles: true
    }
    Connections {
        target: editor.hour
        function onInfoInserted(index, pInfo) { infos.insert(index, {info: pInfo}); }
        function onInfoRemoved(index) {
            const hadFocus = editor.focusItem !== null;
            infos.remove(index);
            // With the field that had the focus, the keyboard would leave the dialog.
            if (hadFocus && !editor.focusItem)
                customDialog.takeFocus();
        }
        function onAttendanceMoveFailed() {
            customDialog.show({source: "MessageBox.qml", text: qsTr("Opslaan is mislukt."), buttons: CMessageBox.Ok});
        }
    }

    Item {
        width: parent.width
        height: Math.max(times.height, colorButton.height)

        Loader {
            id: times

            anchors.verticalCenter: parent.verticalCenter
            width: parent.width - colorButton.width
            sourceComponent: editor.hour === null ? null : editor.hour.courseHour === null ? inputs : text
        }
        ImageButtonZenta {
            id: colorButton

            anchors.right: parent.right
            focusPolicy: Qt.TabFocus
            image: "Color"
            toolTip: qsTr("Kleur") + appData.retranslateString
            baseColor: hourColor.shown ? stylesheet.hourColor(hourColor.color) : "transparent"
            textColor: hourColor.shown ? stylesheet.textOn(baseColor) : stylesheet.text
            borderColor: stylesheet.inputBorder
            onClicked: hourColor.choose()
        }
        HourColor {
            id: hourColor

            hour: editor.hour
        }
    }
    Component {
        id: text

        TextZenta {
            text: editor.hour ? editor.timeText() : ""
            color: stylesheet.textSecondary
            elide: Text.ElideRight
        }
    }
    Component {
        id: inputs

        CustomHourTimes { hour: editor.hour }
    }

    Repeater {
        id: editors

        model: infos

        InfoEditor {
            width: editor.width
            info: model.info
            inColleaguesLesson: appData.showedUser.isTeacher && editor.hour !== null && editor.hour.courseHour !== null
                && !editor.hour.mayLinkStudents
            onCopyRequested: editor.copyRequested(info)
        }
    }
    TextZenta {
        width: parent.width
        visible: editor.hour !== null && !editor.hour.nonDeletedChilds
        text: qsTr("Nog geen items voor dit lesuur.") + appData.retranslateString
        color: stylesheet.textSecondary
        wrapMode: Text.Wrap
    }
}
