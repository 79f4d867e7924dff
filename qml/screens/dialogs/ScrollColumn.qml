import QtQuick 2.15
import QtQuick.Templates 2.15 as T
import QtQuick.Window 2.15
import Gallery 1.0

// A column that scrolls when it is higher than its place, and keeps what the
// keyboard reaches in view.
Flickable {
    id: flickable

    default property alias items: column.data
    property alias spacing: column.spacing

    contentHeight: column.height
    boundsBehavior: Flickable.StopAtBounds
    clip: true

    T.ScrollBar.vertical: ScrollBarZenta { beside: flickable }

    function scrollToEnd() {
        contentY = Math.max(0, contentHeight - height);
    }
    function ensureVisible(item) {
        if (!item)
            return;
        let ancestor = item;
        while (ancestor && ancestor !== column)
            ancestor = ancestor.parent;
        if (!ancestor)
            return;
        const top = item.mapToItem(column, 0, 0).y - stylesheet.margin;
        const bottom = top + Math.min(item.height, height) + 2 * stylesheet.margin;
        contentY = Math.max(0, Math.min(Math.max(contentY, bottom - height), top));
    }

    Column {
        id: column

        width: flickable.width
        spacing: stylesheet.margin
    }
    Connections {
        target: flickable.Window.window
        function onActiveFocusItemChanged() { flickable.ensureVisible(flickable.Window.activeFocusItem); }
    }
}
