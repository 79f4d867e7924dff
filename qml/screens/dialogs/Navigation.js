.pragma library

// Geometry for keyboard navigation: which item an arrow key leads to, and how far a list has to scroll to show it.

function isWithin(item, ancestor) {
    while (item && item !== ancestor)
        item = item.parent;
    return item === ancestor;
}

// The visible items below `root` that the arrows go to, which are those with a `focusRank`.
function stopsIn(root) {
    if (!root.visible)
        return [];
    return root.focusRank !== undefined ? [root] : [].concat(...Array.from(root.children, stopsIn));
}

// Returns the items sorted by `keyOf`, which gives an array of numbers for an item; the first number weighs most.
function sortedBy(items, keyOf) {
    const compare = (one, other) => one.key.reduce((order, value, i) => order || value - other.key[i], 0);
    return items.map(item => ({item: item, key: keyOf(item)})).sort(compare).map(entry => entry.item);
}

// The nearest of `items` in a direction from the item `from`, or undefined. Of `dx` and
// `dy` one is 0 and the other 1 or -1. Going up or down never leaves the column.
function neighbour(items, from, dx, dy) {
    const placeOf = item => item.mapToItem(from, 0, 0);
    const isAhead = item => {
        const place = placeOf(item);
        const isLeft = place.x + item.width <= 1;
        const isRight = place.x >= from.width - 1;
        return dx < 0 ? isLeft : dx > 0 ? isRight : !isLeft && !isRight && place.y * dy > 0;
    };
    return sortedBy(items.filter(isAhead), item => {
        const distances = [Math.round(Math.abs(placeOf(item).x)), Math.round(Math.abs(placeOf(item).y))];
        return dx !== 0 ? distances : distances.reverse();
    })[0];
}

function scrollTo(list, y) {
    list.contentY = Math.max(list.originY, Math.min(y, list.originY + list.contentHeight - list.height));
}

// Scrolls no further than needed to show `part`, a rectangle within `item`, and as much of
// the margin above and below it as fits. Of a part that is too high, the top is shown.
function reveal(list, item, part, margin) {
    const room = Math.max(0, Math.min(margin, (list.height - part.height) / 2));
    const top = item.mapToItem(list.contentItem, 0, part.y).y - room;
    const bottom = top + part.height + 2 * room;
    scrollTo(list, Math.min(Math.max(list.contentY, bottom - list.height), top));
}
