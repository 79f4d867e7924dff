import QtQuick 2.15

// One month: 6 weeks from the Monday on or before its first day.
Item {
    id: view

    property int year
    property int month
    property date today
    property date showDate
    property Component dayMarks: null

    readonly property real cellWidth: width / 7
    readonly property real cellHeight: height / 6
    readonly property int shownCell: cellOf(showDate)
    readonly property int todayCell: cellOf(today)
    readonly property int offset: (new Date(year, month, 1).getDay() + 6) % 7

    signal dateSelected(date date)

    function dateOfCell(index) {
        return new Date(year, month, 1 - offset + index);
    }
    // Rounded, for the days on which the clock is changed.
    function cellOf(date) {
        return Math.round((date - dateOfCell(0)) / 86400000);
    }

    Repeater {
        model: 42

        Item {
            id: cell

            readonly property date date: view.dateOfCell(index)
            readonly property bool ofMonth: date.getMonth() === view.month
            readonly property bool shown: index === view.shownCell
            readonly property bool isToday: index === view.todayCell

            x: (index % 7) * view.cellWidth
            y: Math.floor(index / 7) * view.cellHeight
            width: view.cellWidth
            height: view.cellHeight

            Rectangle {
                visible: cell.shown || cell.isToday
                anchors.fill: parent
                anchors.margins: 1
                radius: stylesheet.radius
                color: cell.shown ? stylesheet.accent : "transparent"
                border.width: cell.isToday ? stylesheet.focusWidth : 0
                border.color: cell.shown ? stylesheet.text : stylesheet.accent
            }
            TextZenta {
                width: parent.width
                height: parent.height - stylesheet.margin
                horizontalAlignment: Text.AlignHCenter
                verticalAlignment: Text.AlignVCenter
                text: cell.date.getDate()
                color: cell.shown ? stylesheet.accentText : cell.ofMonth ? stylesheet.text : stylesheet.textSecondary
                font.weight: cell.shown || cell.isToday ? Font.DemiBold : Font.Normal
                font.pixelSize: cell.ofMonth ? stylesheet.fontPixelSize : stylesheet.fontPixelSizeSmall
            }
            Loader {
                id: marks

                readonly property date date: cell.date
                readonly property color markColor: cell.shown ? stylesheet.accentText : stylesheet.text

                active: view.dayMarks !== null
                sourceComponent: view.dayMarks
                anchors.horizontalCenter: parent.horizontalCenter
                y: Math.round(parent.height / 2) + stylesheet.margin
            }
        }
    }
    MouseArea {
        anchors.fill: parent
        onClicked: {
            const column = Math.min(6, Math.floor(mouse.x / view.cellWidth));
            const row = Math.min(5, Math.floor(mouse.y / view.cellHeight));
            view.dateSelected(view.dateOfCell(7 * row + column));
        }
    }
}
