import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// Shows an hour's number in the timetable. Its start and end are shown when the settings ask for them, or when the hour
// isn't in the timetable.
TextZenta {
    property CHour hour: null
    property bool compact: false
    // Puts start and end on one line, which fits when no title stands beside them.
    property bool onOneLine: false

    readonly property bool withTimes: (appData.dayConfiguration.options & CDayConfiguration.O_ShowCourseStartEnd) !== 0
    readonly property bool custom: hour !== null && hour.courseHour === null
    readonly property bool showsTimes: withTimes || custom

    width: stylesheet.px(showsTimes || !(compact || stylesheet.smallScreen) ? (compact ? 34 : 38) : 10)
    text: hour === null ? "" : lines().filter(line => line !== "").join(onOneLine ? " – " : "<br>")
    textFormat: Text.StyledText
    font.pixelSize: stylesheet.fontPixelSizeSmall
    // The padding lines the text up with the title beside it.
    topPadding: stylesheet.px(compact ? 1 : 2)

    function lines() {
        if (custom)
            return [timeOnDay(hour.start), timeOnDay(hour.end)];
        const number = "<b>" + appData.escapeHtml(hour.courseHour.hourNumber) + "</b>";
        return withTimes ? [number, Qt.formatTime(hour.courseHour.getFrom(), "hh:mm"),
                            Qt.formatTime(hour.courseHour.getTo(), "hh:mm")]
                         : [number];
    }
    function timeOnDay(time) {
        return hour.day && !isNaN(time) && time.toDateString() === hour.day.date.toDateString()
            ? Qt.formatTime(time, "hh:mm") : "";
    }
}
