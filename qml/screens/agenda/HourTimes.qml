import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// When an hour is: its number in the timetable, and its times when the day's
// settings ask for them or when it has no number.
Column {
    id: times

    property CHour hour: null
    property bool compact: false
    property color color

    readonly property bool custom: hour !== null && hour.courseHour === null
    readonly property bool showTimes: custom ? !isNaN(hour.start) && !isNaN(hour.end)
        : (appData.dayConfiguration.options & CDayConfiguration.O_ShowCourseStartEnd) !== 0

    width: compact ? (number.visible ? stylesheet.px(12) : 0) : stylesheet.px(44)

    function timeOnDay(time) {
        return hour.day && Qt.formatDate(time, "yyyyMMdd") === Qt.formatDate(hour.day.date, "yyyyMMdd")
            ? Qt.formatTime(time, "hh:mm") : "";
    }

    TextZenta {
        id: number

        visible: text !== ""
        text: times.hour && times.hour.courseHour ? times.hour.courseHour.hourNumber : ""
        color: times.color
        font.weight: Font.DemiBold
        font.pixelSize: times.compact ? stylesheet.fontPixelSizeSmall : stylesheet.fontPixelSize
    }
    Repeater {
        model: times.compact || !times.showTimes || !times.hour ? []
            : times.custom ? [times.timeOnDay(times.hour.start), times.timeOnDay(times.hour.end)]
            : [Qt.formatTime(times.hour.courseHour.getFrom(), "hh:mm"), Qt.formatTime(times.hour.courseHour.getTo(), "hh:mm")]

        TextZenta {
            text: modelData
            color: times.color
            font.pixelSize: stylesheet.fontPixelSizeSmall
        }
    }
}
