import QtQuick 2.15
import QtQuick.Templates 2.15 as T
import QtQuick.Window 2.15
import Gallery 1.0
import "Navigation.js" as Navigation

// A column that scrolls when it is higher than its place, and keeps what the
// keyboard reaches in view: the item that has the focus and, in a text, the cursor.
// The arrows go where they point among the items that have a `focusRank`.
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

    // Takes the focus to the first of the items that the arrows reach, passing over those with a higher rank.
    function focusFirst() {
        const first = Navigation.stopsIn(column).find(stop => stop.focusRank === 0);
        if (first)
            first.forceActiveFocus(Qt.TabFocusReason);
    }
    function step(dx, dy) {
        if (!focusItem || focusItem.focusRank === undefined)
            return;
        const next = Navigation.neighbour(Navigation.stopsIn(column), focusItem, dx, dy);
        if (next)
            next.forceActiveFocus(Qt.TabFocusReason);
    }

    Keys.onLeftPressed: step(-1, 0)
    Keys.onRightPressed: step(1, 0)
    Keys.onUpPressed: step(0, -1)
    Keys.onDownPressed: step(0, 1)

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
