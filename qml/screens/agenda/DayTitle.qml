import QtQuick 2.15
import Gallery 1.0

// The heading of a day in the week and the course view.
Item {
    id: title

    property date date
    readonly property bool isToday: Qt.formatDate(date, "yyyyMMdd") === Qt.formatDate(calendar.today, "yyyyMMdd")

    height: stylesheet.rowHeight + stylesheet.marginSmall

    Rectangle {
        anchors { fill: parent; bottomMargin: stylesheet.marginSmall }
        radius: stylesheet.radius
        color: title.isToday ? stylesheet.accent : stylesheet.titleBackground
    }
    TextZenta {
        anchors {
            fill: parent
            leftMargin: stylesheet.margin
            rightMargin: stylesheet.margin
            bottomMargin: stylesheet.marginSmall
        }
        verticalAlignment: Text.AlignVCenter
        text: calendar.dayAbbreviation(title.date) + " " + Qt.formatDate(title.date, "d/M")
        color: title.isToday ? stylesheet.accentText : stylesheet.text
        font.weight: Font.DemiBold
        elide: Text.ElideRight
    }
}
