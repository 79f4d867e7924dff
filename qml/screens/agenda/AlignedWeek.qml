import QtQuick 2.15
import QtQuick.Layouts 1.15
import QtQuick.Templates 2.15 as T
import Zenta 1.0
import Gallery 1.0

// The days side by side: hours that start in the same half hour share a row.
Flickable {
    id: view

    property var days: []
    readonly property int slots: 48

    contentHeight: grid.height
    boundsBehavior: Flickable.StopAtBounds
    clip: true

    T.ScrollBar.vertical: ScrollBarZenta {}

    GridLayout {
        id: grid

        width: view.width
        columnSpacing: 0
        rowSpacing: 0

        Repeater {
            model: view.days

            Repeater {
                id: day

                readonly property int column: index

                model: CAlignedHours {
                    source: modelData ? modelData.hours : null
                }

                Column {
                    id: cell

                    readonly property var hours: modelData

                    Layout.row: alignIndex
                    Layout.column: day.column
                    Layout.preferredWidth: grid.width / 5
                    Layout.alignment: Qt.AlignTop

                    Repeater {
                        model: cell.hours

                        WeekHour {
                            x: 1
                            width: grid.width / 5 - 2
                            hour: modelData
                        }
                    }
                }
            }
        }
        Repeater {
            model: view.days

            AddHourButton {
                Layout.row: view.slots
                Layout.column: index
                Layout.preferredWidth: grid.width / 5
                day: modelData
            }
        }
    }
}
