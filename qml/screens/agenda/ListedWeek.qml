import QtQuick 2.15
import QtQuick.Templates 2.15 as T
import Gallery 1.0

// The week with each day as a list of its own: the hours follow each other without lining up across days.
Flickable {
    id: view

    property var days: []

    readonly property int dayWidth: Math.floor(width / 5)

    contentHeight: columns.height
    boundsBehavior: Flickable.StopAtBounds
    clip: true

    T.ScrollBar.vertical: ScrollBarZenta { beside: view }

    Row {
        id: columns

        Repeater {
            model: view.days

            Column {
                id: column

                readonly property var day: modelData

                width: view.dayWidth

                Repeater {
                    model: column.day ? column.day.hours : null

                    WeekHour {
                        width: column.width - stylesheet.marginSmall
                        lessonHeight: Math.min(view.height / 12, stylesheet.px(60))
                        hour: modelData
                    }
                }
                AddHourButton {
                    width: column.width
                    day: column.day
                }
            }
        }
    }
}
