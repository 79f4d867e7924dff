import QtQuick 2.15
import Gallery 1.0

// Monday to Friday of the week that holds the shown date.
Item {
    id: view

    readonly property date firstDay: Days.mondayOf(calendar.showDate)
    readonly property bool filled: visible && appData.userDataReady
    property var days: []
    property alias keys: keys

    function dayAt(index) {
        return Days.after(firstDay, index);
    }
    function read() {
        keys.startOver();
        days = filled ? [0, 1, 2, 3, 4].map(index => appData.GetDay(dayAt(index))) : [];
    }
    onFilledChanged: read()
    onFirstDayChanged: if (filled) read()
    Component.onCompleted: if (filled && days.length === 0) read()

    UserSlider {
        id: slider

        width: parent.width
        weekSteps: true
        heading: Qt.formatDate(view.firstDay, "d/M") + " – " + Qt.formatDate(view.dayAt(4), "d/M")
    }
    Row {
        id: titles

        y: slider.height
        width: body.width
        spacing: stylesheet.marginSmall

        Repeater {
            model: 5

            DayTitle {
                width: Math.floor(titles.width / 5) - titles.spacing
                date: view.dayAt(index)
            }
        }
    }
    ListKeys {
        id: keys

        anchors { fill: parent; topMargin: titles.y + titles.height }
        list: body.item

        Loader {
            id: body

            anchors.fill: parent
            source: appData.weekConfiguration.alignHours ? "AlignedWeek.qml" : "ListedWeek.qml"
            onLoaded: item.days = Qt.binding(() => view.days)
        }
    }
}
