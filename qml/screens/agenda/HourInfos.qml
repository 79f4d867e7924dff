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
    readonly property int count: {
        let shown = 0;
        for (const info of infos)
            shown += isShown(info) ? 1 : 0;
        return shown;
    }

    spacing: compact ? 1 : stylesheet.marginSmall

    function isShown(info) {
        return info !== null && !info.deleted && (filter === null || (filter.changed && filter.IsVisible(info)));
    }
    function read() {
        const all = [];
        for (let i = 0; hour && i < hour.infos.length; ++i)
            all.push(hour.infos[i]);
        infos = all;
    }

    onHourChanged: read()

    Connections {
        target: list.hour
        function onInfoInserted() { list.read(); }
    }
    Repeater {
        model: list.infos

        InfoLine {
            width: list.width
            visible: list.isShown(modelData)
            info: modelData
            compact: list.compact
            color: list.color
        }
    }
}
