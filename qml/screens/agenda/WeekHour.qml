import QtQuick 2.15

// An hour in the week, with the infos that the week's settings let through.
Hour {
    id: view

    readonly property bool showEmpty: appData.weekConfiguration.showEmpty

    // The least height of a lesson. The week derives it from the window's height, so that lessons fill the window.
    property int lessonHeight: 0

    compact: true
    minimumHeight: titleVisible ? Math.max(lessonHeight, stylesheet.rowHeight) : stylesheet.rowHeight
    filter: appData.weekConfiguration.infoFilter
    titleVisible: showEmpty || infoCount > 0
    opacity: !cancelled && (infoCount > 0 || (showEmpty && hour !== null && hour.course !== null)) ? 1 : 0.5
}
