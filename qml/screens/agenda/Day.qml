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

    onDayChanged: {
        snapping.stop();
        keys.startOver();
    }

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

            property real movedFrom: 0

            // After the wheel or a finger moved the list, this goes on to the next edge of an hour. The list's own
            // snapMode goes to the nearest edge, also backwards, and can so keep the end of a long hour or of the day
            // out of reach.
            function snap() {
                const top = itemAt(0, contentY);
                if (!top || top.height > height / 4 || contentY === movedFrom || contentY === top.y)
                    return;
                const edge = contentY > movedFrom ? top.y + top.height : top.y;
                snapping.to = Math.min(edge, originY + contentHeight - height);
                snapping.start();
            }

            anchors.fill: parent
            currentIndex: -1
            keyNavigationEnabled: false
            model: view.day && view.visible ? view.day.hours : null
            boundsBehavior: Flickable.StopAtBounds
            clip: true
            onMovementStarted: {
                snapping.stop();
                movedFrom = contentY;
            }
            onMovementEnded: snap()

            NumberAnimation on contentY {
                id: snapping

                running: false
                duration: 150
                easing.type: Easing.OutQuad
            }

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
