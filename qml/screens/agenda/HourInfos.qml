import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// The infos of an hour that the filter lets through. `count` is how many those are.
Column {
    id: list

    property CHour hour: null
    property var filter: null
    property bool compact: false
    property color color

    property var infos: []
    readonly property var shown: infos.filter(isShown)
    readonly property int count: shown.length

    spacing: compact ? stylesheet.px(2) : stylesheet.marginSmall

    // `filter.changed` and `info.read` are read only so that the binding is evaluated again when they change.
    function isShown(info) {
        return info !== null && info.deleted === false
            && (filter === null || (filter.changed && info.read !== undefined && filter.IsVisible(info)));
    }
    function read() {
        infos = hour ? Array.from(hour.infos) : [];
    }

    onHourChanged: read()

    Connections {
        target: list.hour
        function onInfoInserted() { list.read(); }
        function onInfoRemoved() { list.read(); }
    }
    Repeater {
        model: list.count

        InfoLine {
            width: list.width
            info: list.shown[index] || null
            compact: list.compact
            color: list.color
        }
    }
}
