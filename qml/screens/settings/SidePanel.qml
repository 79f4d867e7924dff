import QtQuick 2.15
import Gallery 1.0

// The panel that holds the settings of a view, beside that view.
Rectangle {
    id: panel

    property string title
    default property alias items: column.items
    readonly property alias contentWidth: column.width

    radius: stylesheet.radius
    color: stylesheet.surface
    border.width: stylesheet.borderWidth
    border.color: stylesheet.border

    ScrollColumn {
        id: column

        anchors.fill: parent
        anchors.margins: stylesheet.margin + stylesheet.marginSmall
        spacing: 0

        SubTitle {
            width: parent.width
            bottomPadding: stylesheet.margin
            text: panel.title
        }
    }
}
