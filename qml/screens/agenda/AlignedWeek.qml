import QtQuick 2.15
import QtQuick.Layouts 1.15
import QtQuick.Templates 2.15 as T
import Zenta 1.0
import Gallery 1.0

// The week with aligned rows: the days stand side by side, and hours that start in the same half hour share a row.
Flickable {
    id: view

    property var days: []
    readonly property int slots: 48
    readonly property int dayWidth: Math.floor(width / 5)

    contentHeight: grid.height
    boundsBehavior: Flickable.StopAtBounds
    clip: true

    T.ScrollBar.vertical: ScrollBarZenta { beside: view }

    GridLayout {
        id: grid

        width: 5 * view.dayWidth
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
                    Layout.preferredWidth: view.dayWidth
                    Layout.fillHeight: true

                    Repeater {
                        id: hours

                        model: cell.hours

                        WeekHour {
                            width: view.dayWidth - stylesheet.marginSmall
                            lessonHeight: Math.min(view.height / 12, stylesheet.px(76))
                            hour: modelData
                            stretch: index === hours.count - 1 ? Math.max(0, cell.height - cell.implicitHeight) : 0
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
                Layout.preferredWidth: view.dayWidth
                day: modelData
            }
        }
    }
}
