import QtQuick 2.15
import QtQuick.Templates 2.15 as T
import QtQuick.Window 2.15
import Gallery 1.0
import "Navigation.js" as Navigation

// A column that scrolls when it is higher than its place, and keeps what the
// keyboard reaches in view: the item that has the focus and, in a text, the cursor.
Flickable {
    id: flickable

    default property alias items: column.data
    property alias spacing: column.spacing
    readonly property Item focusItem: Navigation.isWithin(Window.activeFocusItem, column)
        ? Window.activeFocusItem : null
    readonly property var cursor: focusItem ? focusItem.cursorRectangle : undefined

    contentHeight: column.height
    boundsBehavior: Flickable.StopAtBounds
    clip: true

    T.ScrollBar.vertical: ScrollBarZenta { beside: flickable }

    function scrollToEnd() {
        contentY = Math.max(0, contentHeight - height);
    }
    function revealFocus() {
        if (!focusItem)
            return;
        const whole = Qt.rect(0, 0, focusItem.width, focusItem.height);
        const part = whole.height > height && focusItem.cursorRectangle || whole;
        Navigation.reveal(flickable, focusItem, part, stylesheet.margin);
    }

    onFocusItemChanged: revealFocus()
    onCursorChanged: revealFocus()
    // A new or growing item only gets its place when the column is laid out.
    onContentHeightChanged: revealFocus()
    onHeightChanged: revealFocus()

    Column {
        id: column

        width: flickable.width
        spacing: stylesheet.margin
    }
}
