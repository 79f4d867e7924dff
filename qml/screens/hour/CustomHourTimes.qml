import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// Edits the start and end of an hour that isn't in the timetable. When one of them passes the other, that one comes
// along by as many days, so that an event of several days keeps its length. The end is never left before the start.
Flow {
    id: times

    property CHour hour: null
    readonly property bool endsOnAnotherDay: hour !== null && hour.start.toDateString() !== hour.end.toDateString()
    // Shows the dates. They stay as long as the editor is open, so that a wrong one can be put right.
    property bool severalDays: false

    spacing: stylesheet.margin
    onEndsOnAnotherDayChanged: if (endsOnAnotherDay) severalDays = true

    // Returns one end of the hour, moved by as many days as the other one goes from `from` to `to`.
    function bringAlong(end, from, to) {
        const days = Math.round((Days.after(to, 0) - Days.after(from, 0)) / (24 * 60 * 60 * 1000));
        return Days.at(end.getFullYear(), end.getMonth(), end.getDate() + days,
            60 * end.getHours() + end.getMinutes());
    }

    component Label: TextZenta {
        height: stylesheet.minimumButtonSize
        verticalAlignment: Text.AlignVCenter
        color: stylesheet.textSecondary
    }

    Label {
        text: times.hour === null ? "" : times.severalDays ? qsTr("Van") + appData.retranslateString
            : calendar.dayAbbreviation(times.hour.start) + " " + Qt.formatDate(times.hour.start, "dd/MM")
    }
    DateTimeZenta {
        dateTime: times.hour ? times.hour.start : new Date()
        dateVisible: times.severalDays
        readOnly: times.hour === null || !times.hour.mayChangeHour
        label: qsTr("Van") + appData.retranslateString
        onDateTimeEdited: {
            const moment = dateTime;
            if (times.hour.end < moment) {
                const end = times.bringAlong(times.hour.end, times.hour.start, moment);
                times.hour.end = end < moment ? moment : end;
            }
            times.hour.start = moment;
        }
    }
    Label {
        text: qsTr("tot") + appData.retranslateString
    }
    DateTimeZenta {
        dateTime: times.hour ? times.hour.end : new Date()
        dateVisible: times.severalDays
        readOnly: times.hour === null || !times.hour.mayChangeHour
        label: qsTr("tot") + appData.retranslateString
        onDateTimeEdited: {
            const moment = dateTime;
            if (moment < times.hour.start) {
                const start = times.bringAlong(times.hour.start, times.hour.end, moment);
                times.hour.start = moment < start ? moment : start;
            }
            times.hour.end = moment;
        }
    }
}
