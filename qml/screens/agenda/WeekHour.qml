import QtQuick 2.15

// An hour in the week, with the infos that the week's settings let through.
Hour {
    id: view

    readonly property bool showEmpty: appData.weekConfiguration.showEmpty

    // Lessons take the room that the window has, up to a point.
    property int lessonHeight: 0

    compact: true
    minimumHeight: titleVisible ? Math.max(lessonHeight, stylesheet.rowHeight) : stylesheet.rowHeight
    filter: appData.weekConfiguration.infoFilter
    titleVisible: showEmpty || infoCount > 0
    opacity: !cancelled && (infoCount > 0 || (showEmpty && hour !== null && hour.course !== null)) ? 1 : 0.5
}
