import QtQuick 2.15
import QtQuick.Templates 2.15 as T
import Zenta 1.0
import Gallery 1.0

// The hours of one day.
Item {
    id: view

    property CDay day: null
    property alias slider: slider
    property alias keys: keys

    function hourAt(row) {
        return list.itemAtIndex(row);
    }

    onDayChanged: keys.startOver()

    UserSlider {
        id: slider

        width: parent.width
        heading: view.day ? calendar.dayAbbreviation(view.day.date) + " " + Qt.formatDate(view.day.date, "d/M") : ""
    }
    ListKeys {
        id: keys

        anchors { fill: parent; topMargin: slider.height + stylesheet.marginSmall }
        list: list

        ListView {
            id: list

            anchors.fill: parent
            currentIndex: -1
            keyNavigationEnabled: false
            model: view.day && view.visible ? view.day.hours : null
            // Snapping would push the hour that the keys reached out of sight again.
            snapMode: keys.isSteering ? ListView.NoSnap : ListView.SnapToItem
            boundsBehavior: Flickable.StopAtBounds
            clip: true

            T.ScrollBar.vertical: ScrollBarZenta { beside: list }

            delegate: Hour {
                width: list.width
                hour: modelData
            }
            footer: AddHourButton {
                width: list.width
                day: view.day
            }
        }
    }
    TextZenta {
        anchors.centerIn: keys
        visible: view.day !== null && list.count === 0
        text: qsTr("Geen lessen op deze dag") + appData.retranslateString
        color: stylesheet.textSecondary
        font.pixelSize: stylesheet.fontPixelSizeSubTitle
    }
}
