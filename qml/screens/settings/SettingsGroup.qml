import QtQuick 2.15
import Gallery 1.0

// A group of settings below a heading.
Column {
    id: group

    property string title
    default property alias items: column.data

    width: parent ? parent.width : 0
    spacing: stylesheet.marginSmall

    SubTitle {
        width: parent.width
        text: group.title
    }
    Rectangle {
        width: parent.width
        height: column.height + 2 * stylesheet.margin
        radius: stylesheet.radius
        color: stylesheet.surface
        border.width: stylesheet.borderWidth
        border.color: stylesheet.border

        Column {
            id: column

            x: stylesheet.margin
            y: stylesheet.margin
            width: parent.width - 2 * x
        }
    }
}
