import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// A dot for each info of the calendar's cell; what doesn't fit is left out.
Row {
    id: marks

    property int courseID: CInfoModelForDay.CourseIDNull
    // Of the cell, which goes first.
    readonly property color markColor: parent ? parent.markColor : "transparent"
    readonly property bool chosen: markColor !== stylesheet.text
    readonly property int size: stylesheet.px(5)

    spacing: stylesheet.px(2)
    height: size

    Repeater {
        model: CInfoModelForDay {
            date: marks.parent.date
            courseID: marks.courseID
        }

        Rectangle {
            visible: index < 5
            width: marks.size
            height: width
            radius: width / 2
            color: modelData.category && modelData.category.colorValid && !marks.chosen ? stylesheet.markColor(modelData.category.color)
                                                                                       : marks.markColor
        }
    }
}
