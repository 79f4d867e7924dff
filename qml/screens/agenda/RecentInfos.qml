import QtQuick 2.15
import QtQuick.Templates 2.15 as T
import Gallery 1.0

// The infos from a date on, in the order of their start. The collection can be
// long: rows are made as far as they can be seen, and the collection is asked to
// read more when it runs out.
Item {
    id: view

    property var infos: null
    property var configuration: null
    property var iterator: null
    property date start
    // The iterator has come to the end: what is added behind the last row is ours to insert.
    property bool complete: true
    property string title: qsTr("Overzicht") + appData.retranslateString

    function initialise(date, newInfos, newConfiguration) {
        follow(newInfos);
        configuration = newConfiguration;
        start = date;
        restart();
    }
    function reset() {
        follow(null);
        iterator = null;
        complete = true;
        rows.clear();
    }
    function startAt(date) {
        start = date;
        restart();
    }
    function follow(other) {
        if (infos) {
            infos.ItemAdded.disconnect(itemAdded);
            infos.ItemMoved.disconnect(itemMoved);
            infos.ItemsRemoved.disconnect(itemsRemoved);
        }
        infos = other;
        if (infos) {
            infos.ItemAdded.connect(itemAdded);
            infos.ItemMoved.connect(itemMoved);
            infos.ItemsRemoved.connect(itemsRemoved);
        }
    }
    function restart() {
        rows.clear();
        if (!infos)
            return;
        iterator = appData.GetInfoIterator(infos);
        iterator.JumpToLowerBound(start);
        complete = false;
        append(iterator.GetCurrent());
        list.positionViewAtBeginning();
        fill();
    }

    function append(info) {
        if (info && passes(info) && !holds(info))
            rows.append({info: info});
    }
    function passes(info) {
        return !info.deleted && configuration.infoFilter.IsVisible(info);
    }
    function holds(info) {
        for (let row = rows.count - 1; row >= 0 && !(rows.get(row).info.start < info.start); --row)
            if (rows.get(row).info === info)
                return true;
        return false;
    }
    function fill() {
        while (!complete && list.contentHeight < list.contentY - list.originY + list.height + 10) {
            let info = iterator.GetNext();
            if (!info) {
                infos.readMore();
                info = iterator.GetNext();
            }
            if (info)
                append(info);
            else
                complete = true;
            list.forceLayout();
        }
    }

    function itemAdded(info) {
        if (info.start < start || !passes(info) || holds(info))
            return;
        const row = position(info);
        if (row < rows.count || complete)
            rows.insert(row, {info: info});
    }
    // The first row that starts later.
    function position(info) {
        let first = 0;
        let last = rows.count;
        while (first < last) {
            const middle = (first + last) >> 1;
            if (info.start < rows.get(middle).info.start)
                last = middle;
            else
                first = middle + 1;
        }
        return first;
    }
    function itemMoved(info) {
        for (let row = 0; row < rows.count; ++row)
            if (rows.get(row).info === info)
                rows.remove(row--);
        itemAdded(info);
    }
    function itemsRemoved() {
        rows.clear();
        complete = true;
    }

    Component.onDestruction: follow(null)

    Connections {
        target: view.configuration ? view.configuration.infoFilter : null
        function onChangedChanged() { refilter.restart(); }
    }
    // Selecting all categories changes the filter once for each.
    Timer {
        id: refilter

        interval: 0
        onTriggered: view.restart()
    }
    ListModel {
        id: rows

        dynamicRoles: true
    }

    Item {
        id: header

        width: parent.width
        height: stylesheet.minimumButtonSize

        SubTitle {
            anchors { left: parent.left; leftMargin: stylesheet.marginSmall; right: button.left; verticalCenter: parent.verticalCenter }
            text: view.title
            elide: Text.ElideRight
            wrapMode: Text.NoWrap
        }
        ImageButtonZenta {
            id: button

            anchors.right: parent.right
            image: "Settings"
            toolTip: qsTr("Instellingen overzicht & maandkalender") + appData.retranslateString
            onClicked: customDialog.show({
                source: "RecentInfosConfigurationDialog.qml",
                configuration: view.configuration,
                listener: {
                    ok: () => {
                        customDialog.close();
                        view.restart();
                    }
                }
            })
        }
    }
    ListView {
        id: list

        anchors { fill: parent; topMargin: header.height }
        model: rows
        spacing: stylesheet.marginSmall
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        onContentYChanged: view.fill()
        onHeightChanged: view.fill()

        T.ScrollBar.vertical: ScrollBarZenta { id: bar }

        delegate: Info {
            width: list.width - (bar.visible ? bar.width : 0)
            info: model.info
            parts: view.configuration.infoConfiguration.visibleParts
        }
    }
    TextZenta {
        anchors { left: parent.left; right: parent.right; top: list.top; topMargin: stylesheet.marginLarge }
        visible: rows.count === 0
        horizontalAlignment: Text.AlignHCenter
        textFormat: Text.StyledText
        text: qsTr("<i>Geen recente infos</i>") + appData.retranslateString
        color: stylesheet.textSecondary
    }
}
