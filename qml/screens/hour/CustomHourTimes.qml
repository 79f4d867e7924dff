import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// Edits the start and end of an hour that isn't in the timetable. The end is never left before the start.
Flow {
    id: times

    property CHour hour: null
    property bool severalDays: false

    spacing: stylesheet.margin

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
            if (times.hour.end < moment)
                times.hour.end = moment;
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
            if (moment < times.hour.start)
                times.hour.start = moment;
            times.hour.end = moment;
        }
    }
}
