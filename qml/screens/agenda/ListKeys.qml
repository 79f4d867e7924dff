import QtQuick 2.15
import QtQuick.Templates 2.15 as T
import QtQuick.Window 2.15
import "Navigation.js" as Navigation

// Gives the keyboard to the scrolling list that stands inside it. The arrows, Page Up,
// Page Down, Home and End move the focus over the list's stops and keep it in view.
//
// A stop is an item with a property `focusRank`; Tab visits the lower ranks first. Stops
// are no part of Qt's own tab chain, because that follows the order in which a list
// happened to make its rows.
//
// When the hub replaces the data after a download, the list gets new rows. What was in view
// then stays in its place and keeps the focus. Each stop has a function `identity`, whose
// text is the same before and after.
FocusScope {
    id: keys

    property Flickable list: null
    // When this is false, Tab leaves the list at once. Long lists switch it off.
    property bool tabVisitsStops: true

    readonly property Item focusItem: Navigation.isWithin(Window.activeFocusItem, keys) ? Window.activeFocusItem : null
    readonly property Item current: focusItem && focusItem.focusRank !== undefined ? focusItem : null
    // True when the focus was on a stop that has since been destroyed or hidden.
    readonly property bool isStopLost: focusItem !== null && (current ? !current.visible : focusItem.parent !== marks)
    // A function that picks the stop to get the focus once new rows are laid out; null when no choice is waiting.
    property var pendingChoice: null
    // What was in view before the data were replaced; null once it is back in its place.
    property var lastView: null

    // Emitted before a jump to the end, so that a list that reads its rows on demand can read all that are left.
    signal endRequested()
    // Emitted when the list should have this many rows again, for one that reads them on demand.
    signal rowsRequested(int count)

    // Takes the keyboard's focus without marking a stop, because the user may well be working with the mouse.
    function takeFocus() {
        if (!focusItem)
            resting.forceActiveFocus();
    }
    // Call this when the list gets other content: a focus that was on a stop moves to the first stop in view.
    function startOver() {
        if (!agenda.replacing)
            lastView = null;
        if (current)
            focusSoon(firstInView);
    }

    function stops() {
        return list ? Navigation.stopsIn(list.contentItem) : [];
    }
    function placeOf(stop) {
        return stop.mapToItem(list, 0, 0);
    }
    function inTabOrder(items) {
        return Navigation.sortedBy(items, stop => [stop.focusRank, placeOf(stop).x, placeOf(stop).y]);
    }
    function isInView(stop) {
        return placeOf(stop).y < list.height && placeOf(stop).y + stop.height > 0;
    }
    function sticksOut(stop, dy) {
        return dy < 0 ? placeOf(stop).y < -1 : dy > 0 && placeOf(stop).y + stop.height > list.height + 1;
    }
    // Returns the stops that are wholly visible or, when there are none, those that are partly visible.
    function stopsInView() {
        const seen = stops().filter(isInView);
        const whole = seen.filter(stop => !sticksOut(stop, -1) && !sticksOut(stop, 1));
        return whole.length > 0 ? whole : seen;
    }
    function firstInView() {
        return inTabOrder(stopsInView())[0];
    }
    function nearestInView(x, y) {
        const distances = stop => [Math.abs(placeOf(stop).x - x), Math.abs(placeOf(stop).y - y)];
        return Navigation.sortedBy(stopsInView(), distances)[0];
    }

    function focusOn(stop) {
        if (!stop)
            return;
        stop.forceActiveFocus(Qt.TabFocusReason);
        // The margin is large enough to keep the title of a day in view.
        Navigation.reveal(list, stop, Qt.rect(0, 0, stop.width, stop.height), stylesheet.minimumButtonSize);
    }
    function focusSoon(choice) {
        resting.forceActiveFocus();
        pendingChoice = choice;
        Window.window.update();
    }
    // While another program is in front no change of the focus ends the choice, and a message that comes then must keep
    // the keys.
    function focusPendingChoice() {
        const stop = pendingChoice && !messages.inUse ? pendingChoice() : null;
        if (stop)
            stop.forceActiveFocus(Qt.TabFocusReason);
    }

    // A view that isn't back yet still holds: while the window is minimised no frame is drawn between two downloads.
    function noteView() {
        if (lastView || !list || !visible)
            return;
        const note = stop => {
            const place = placeOf(stop);
            return {identity: stop.identity(), x: place.x, y: place.y, hadFrame: stop.visualFocus === true};
        };
        const focused = Navigation.isWithin(lastFocusItem, keys) ? lastFocusItem : null;
        lastView = {
            rows: list instanceof ListView ? list.count : 0,
            scrolled: list.contentY - list.originY,
            stops: Navigation.sortedBy(stops().filter(isInView), stop => [placeOf(stop).y]).map(note),
            focus: focused && focused.focusRank !== undefined ? note(focused) : null
        };
    }
    function findAgain(noted) {
        return Navigation.sortedBy(stops().filter(stop => stop.identity() === noted.identity),
                                   stop => [Math.abs(placeOf(stop).x - noted.x)])[0];
    }
    function focusAgain(noted) {
        const stop = findAgain(noted);
        if (stop)
            stop.forceActiveFocus(noted.hadFrame ? Qt.TabFocusReason : Qt.OtherFocusReason);
        return stop !== undefined;
    }
    // A ListView makes only the rows in view and guesses the height of those that it skips, so this skips none.
    function makeRowsTo(distance) {
        list.forceLayout();
        list.positionViewAtBeginning();
        for (let left = distance; left > 0 && !list.atYEnd; left -= list.height / 2)
            scrollBy(Math.min(left, list.height / 2));
    }
    function scrollToLastView() {
        if (lastView.scrolled <= 0)
            return scrollToEdge(-1);
        for (const noted of lastView.stops) {
            const stop = findAgain(noted);
            if (stop)
                return scrollBy(placeOf(stop).y - noted.y);
        }
    }
    function showLastView() {
        if (!lastView || !visible)
            return;
        rowsRequested(lastView.rows);
        const focused = lastView.focus;
        // The row with the focus may lie below the view.
        if (list instanceof ListView)
            makeRowsTo(lastView.scrolled + (focused ? Math.max(0, focused.y - list.height + 1) : 0));
        if (focused && !focusAgain(focused))
            focusSoon(() => nearestInView(focused.x, focused.y));
        scrollToLastView();
        Window.window.update();
    }
    function scrollBy(distance) {
        Navigation.scrollTo(list, list.contentY + distance);
    }

    function step(dx, dy) {
        if (!current || !isInView(current))
            return focusOn(firstInView());
        const from = current;
        const neighbour = () => Navigation.neighbour(stops(), from, dx, dy);
        // Scrolling shows the rest of a stop that is cut off, and makes the list create further rows.
        const isCut = sticksOut(from, dy);
        if (isCut || !neighbour())
            scrollBy(dy * 2 * stylesheet.minimumButtonSize);
        if (!isCut)
            focusOn(neighbour());
    }
    function page(dy) {
        if (dy < 0 ? list.atYBeginning : list.atYEnd)
            return jump(dy);
        const place = current ? placeOf(current) : Qt.point(0, 0);
        focusSoon(() => nearestInView(place.x, place.y));
        scrollBy(dy * Math.max(list.height - stylesheet.minimumButtonSize, list.height / 2));
    }
    function jump(dy) {
        const x = current ? placeOf(current).x : 0;
        if (dy > 0)
            endRequested();
        focusSoon(() => {
            // The list scrolls once more, because the height of the last rows is only known after the layout.
            scrollToEdge(dy);
            return nearestInView(x, dy < 0 ? 0 : list.height);
        });
        scrollToEdge(dy);
    }
    function scrollToEdge(dy) {
        if (list instanceof ListView)
            dy < 0 ? list.positionViewAtBeginning() : list.positionViewAtEnd();
        else
            scrollBy(dy * list.contentHeight);
    }
    function tab(forward) {
        const order = tabVisitsStops ? inTabOrder(stops()) : [];
        const next = current ? order[order.indexOf(current) + (forward ? 1 : -1)] : forward ? order[0] : null;
        if (next)
            focusOn(next);
        else
            leave(forward);
    }
    // `enter` and `replaceLostStop` run through Qt.callLater, because Qt undoes a move of the focus that is made while
    // it is moving the focus itself.
    function enter() {
        if (focusItem !== door)
            return;
        const forward = door.focusReason !== Qt.BacktabFocusReason;
        const first = forward || !tabVisitsStops ? firstInView() : inTabOrder(stops()).pop();
        if (first)
            focusOn(first);
        else
            leave(forward);
    }
    function replaceLostStop() {
        if (isStopLost)
            focusSoon(firstInView);
    }
    function leave(forward) {
        door.nextItemInFocusChain(forward).forceActiveFocus(forward ? Qt.TabFocusReason : Qt.BacktabFocusReason);
    }

    onFocusItemChanged: {
        if (focusItem !== resting)
            pendingChoice = null;
        if (focusItem === door)
            Qt.callLater(enter);
    }
    onIsStopLostChanged: if (isStopLost) Qt.callLater(replaceLostStop)

    Keys.onPressed: {
        const action = {
            [Qt.Key_Left]: () => step(-1, 0),
            [Qt.Key_Right]: () => step(1, 0),
            [Qt.Key_Up]: () => step(0, -1),
            [Qt.Key_Down]: () => step(0, 1),
            [Qt.Key_PageUp]: () => page(-1),
            [Qt.Key_PageDown]: () => page(1),
            [Qt.Key_Home]: () => jump(-1),
            [Qt.Key_End]: () => jump(1),
            [Qt.Key_Tab]: () => tab(!(event.modifiers & Qt.ShiftModifier)),
            [Qt.Key_Backtab]: () => tab(false)
        }[event.key];
        event.accepted = action !== undefined && list !== null && !(event.modifiers & Qt.AltModifier);
        if (event.accepted) {
            focusPendingChoice();
            action();
        }
    }

    readonly property bool replacing: agenda.replacing
    onReplacingChanged: {
        if (replacing)
            noteView();
        else
            showLastView();
    }

    Connections {
        target: keys.pendingChoice || keys.lastView ? keys.Window.window : null
        function onAfterAnimating() {
            // The rows have their final height only now.
            if (keys.lastView)
                keys.scrollToLastView();
            keys.lastView = null;
            keys.focusPendingChoice();
        }
    }
    Item {
        id: marks

        // This control stands for the whole list in Qt's tab chain, and passes the focus on to a stop.
        T.Control {
            id: door

            focusPolicy: Qt.TabFocus
        }
        // This item holds the focus while no stop does.
        Item {
            id: resting
        }
    }
}
