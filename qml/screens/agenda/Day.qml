import QtQuick 2.15
import QtQuick.Templates 2.15 as T
import Zenta 1.0
import Gallery 1.0

// The hours of one day.
Item {
    id: view

    property CDay day: null
    property alias slider: slider

    function hourAt(row) {
        return list.itemAtIndex(row);
    }

    UserSlider {
        id: slider

        width: parent.width
        heading: view.day ? calendar.dayAbbreviation(view.day.date) + " " + Qt.formatDate(view.day.date, "d/M") : ""
    }
    ListView {
        id: list

        anchors { fill: parent; topMargin: slider.height + stylesheet.marginSmall }
        model: view.day && view.visible ? view.day.hours : null
        snapMode: ListView.SnapToItem
        boundsBehavior: Flickable.StopAtBounds
        clip: true

        T.ScrollBar.vertical: ScrollBarZenta { beside: list }

        delegate: Hour {
            width: list.width
            hour: modelData
            onActiveFocusChanged: if (activeFocus) list.positionViewAtIndex(index, ListView.Contain)
        }
        footer: AddHourButton {
            width: list.width
            day: view.day
        }
    }
    TextZenta {
        anchors.centerIn: list
        visible: view.day !== null && list.count === 0
        text: qsTr("Geen lessen op deze dag") + appData.retranslateString
        color: stylesheet.textSecondary
        font.pixelSize: stylesheet.fontPixelSizeSubTitle
    }
}
