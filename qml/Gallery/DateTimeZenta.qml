import QtQuick 2.15
import "Days.js" as Days

// A time field with, unless `dateVisible` is off, a date field before it. Times are read as people type them (8, 8:30,
// 830, 8u30); Up and Down move by 5 minutes, also from a time that was just typed. The control never changes `dateTime`
// itself: its user does that on `dateTimeEdited`.
Row {
    id: control

    property date dateTime
    property bool dateVisible: true
    property bool readOnly: false
    property string label

    signal dateTimeEdited(date dateTime)

    spacing: stylesheet.margin

    function parseMinutes(text) {
        const match = /^\s*(\d{1,2})\s*(?:[^0-9\s]\s*(\d{0,2})|(\d{2}))?\s*$/.exec(text);
        if (!match)
            return NaN;
        const hours = Number(match[1]);
        const minutes = Number(match[2] || match[3] || 0);
        return hours < 24 && minutes < 60 ? 60 * hours + minutes : NaN;
    }
    function editTime(minutes) {
        const moment = Days.at(dateTime.getFullYear(), dateTime.getMonth(), dateTime.getDate(), minutes);
        const isValid = minutes >= 0 && minutes < 24 * 60;
        if (isValid && moment.getTime() !== dateTime.getTime())
            dateTimeEdited(moment);
        time.finish(isValid);
    }
    function moveTime(minutes) {
        const from = time.isHalfTyped ? parseMinutes(time.text) : 60 * dateTime.getHours() + dateTime.getMinutes();
        editTime(from + minutes);
    }

    DateFieldZenta {
        visible: control.dateVisible
        date: control.dateTime
        readOnly: control.readOnly
        Accessible.name: control.label
        onDateEdited: control.dateTimeEdited(Days.at(date.getFullYear(), date.getMonth(), date.getDate(),
            60 * control.dateTime.getHours() + control.dateTime.getMinutes()))
    }
    ValueFieldZenta {
        id: time

        implicitWidth: stylesheet.px(64)
        horizontalAlignment: TextInput.AlignHCenter
        inputMethodHints: Qt.ImhTime
        readOnly: control.readOnly
        valueText: Qt.formatTime(control.dateTime, "hh:mm")
        Accessible.name: control.label
        onTyped: control.editTime(control.parseMinutes(text))
        Keys.onUpPressed: if (!readOnly) control.moveTime(5)
        Keys.onDownPressed: if (!readOnly) control.moveTime(-5)
    }
}
