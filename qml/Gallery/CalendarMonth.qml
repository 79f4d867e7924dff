import QtQuick 2.15
import "Days.js" as Days

// The grid of one month: six weeks, starting at the Monday on or before the first of the month.
Item {
    id: view

    property int year
    property int month
    property date today
    property date showDate
    property Component dayMarks: null

    readonly property real cellWidth: width / 7
    readonly property real cellHeight: height / 6
    // The part of a cell below the day's number, where the day marks are drawn.
    readonly property rect marksArea: {
        const side = stylesheet.px(3);
        const top = Math.round(cellHeight / 2) + stylesheet.px(6);
        return Qt.rect(side, top, Math.floor(cellWidth) - 2 * side, Math.round(cellHeight) - top - side);
    }
    readonly property int shownCell: cellOf(showDate)
    readonly property int todayCell: cellOf(today)
    // The cells' numbers are counted from these, because a date in each of them would take much longer to make.
    readonly property int offset: (Days.at(year, month, 1).getDay() + 6) % 7
    readonly property int days: Days.inMonth(year, month)
    readonly property int daysBefore: Days.inMonth(year, month - 1)

    signal dateSelected(date date)

    function dateOfCell(index) {
        return Days.at(year, month, 1 - offset + index);
    }
    // The result is rounded because a day on which summer time begins or ends doesn't last 24 hours.
    function cellOf(date) {
        return Math.round((date - dateOfCell(0)) / 86400000);
    }

    component Cell: Rectangle {
        property int cell

        visible: cell >= 0 && cell < 42
        x: (cell % 7) * view.cellWidth + 1
        y: Math.floor(cell / 7) * view.cellHeight + 1
        width: view.cellWidth - 2
        height: view.cellHeight - 2
        radius: stylesheet.radius
    }
    Cell {
        cell: view.shownCell
        color: stylesheet.selection
    }
    Cell {
        cell: view.todayCell
        color: "transparent"
        border.width: stylesheet.focusWidth
        border.color: stylesheet.accent
    }
    Grid {
        columns: 7

        Repeater {
            model: 42

            TextZenta {
                readonly property int day: index - view.offset + 1
                readonly property bool ofMonth: day > 0 && day <= view.days
                readonly property bool shown: index === view.shownCell

                width: view.cellWidth
                height: view.cellHeight
                bottomPadding: stylesheet.margin
                horizontalAlignment: Text.AlignHCenter
                verticalAlignment: Text.AlignVCenter
                text: ofMonth ? day : day > 0 ? day - view.days : day + view.daysBefore
                color: shown || ofMonth ? stylesheet.text : stylesheet.textSecondary
                font.weight: shown || index === view.todayCell ? Font.DemiBold : Font.Normal
                font.pixelSize: ofMonth ? stylesheet.fontPixelSize : stylesheet.fontPixelSizeSmall
            }
        }
    }
    // The marks load in the background, so that showing a day doesn't wait for the marks of a whole month.
    Repeater {
        model: view.dayMarks ? 42 : 0

        Loader {
            readonly property date date: view.dateOfCell(index)

            asynchronous: true
            sourceComponent: view.dayMarks
            x: (index % 7) * view.cellWidth + view.marksArea.x
            y: Math.floor(index / 7) * view.cellHeight + view.marksArea.y
            width: view.marksArea.width
            height: view.marksArea.height
        }
    }
    TapArea {
        anchors.fill: parent
        onClicked: {
            const column = Math.min(6, Math.floor(mouse.x / view.cellWidth));
            const row = Math.min(5, Math.floor(mouse.y / view.cellHeight));
            view.dateSelected(view.dateOfCell(7 * row + column));
        }
    }
}
