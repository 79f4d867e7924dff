import QtQuick 2.15
import QtQuick.Templates 2.15 as T
import Gallery 1.0

// Lists the infos from a date on, in the order of their start. The collection can be long, so it is only walked as far
// as rows are visible, and asked to read more when it runs out. Rows are reused for other infos, which is quicker than
// creating them.
Item {
    id: view

    property var infos: null
    property var configuration: null
    property date start
    property string title: qsTr("Overzicht") + appData.retranslateString
    // The name of the student whose infos are shown; empty in other agendas.
    property string ownerName
    property alias keys: keys

    property var iterator: null
    property var shown: []
    // The number of rows that are read at a time: enough to fill the list even when all have the least height.
    readonly property int page: Math.max(1, Math.ceil(list.height / stylesheet.minimumButtonSize))
    property int pages: 1
    // True when the next refresh drops what was ticked off.
    property bool anew: false

    function initialise(date, newInfos, newConfiguration) {
        follow(newInfos);
        configuration = newConfiguration;
        iterator = appData.GetFilteredInfoIterator(infos);
        iterator.infoFilter = configuration.infoFilter;
        startAt(date);
    }
    function reset() {
        follow(null);
        iterator = null;
        show([]);
    }
    function startAt(date) {
        start = date;
        pages = 1;
        anew = true;
        refresh();
        list.positionViewAtBeginning();
    }
    function follow(other) {
        const changes = collection => collection ? [collection.ItemAdded, collection.ItemMoved] : [];
        changes(infos).forEach(change => change.disconnect(refreshSoon));
        if (infos)
            infos.ItemsRemoved.disconnect(forget);
        infos = other;
        changes(infos).forEach(change => change.connect(refreshSoon));
        if (infos)
            infos.ItemsRemoved.connect(forget);
    }
    function forget() {
        show([]);
    }
    // The timer gathers many changes into one refresh.
    function refreshSoon() {
        soon.start();
    }
    function showAnew() {
        anew = true;
        refreshSoon();
    }
    function refresh() {
        show(iterator && visible ? withTickedOff(read(pages * page)) : []);
        soon.stop();
    }
    function readAll() {
        const found = iterator ? withTickedOff(read(Infinity)) : [];
        pages = Math.floor(found.length / page) + 1;
        show(found);
    }
    function read(count) {
        const found = [];
        iterator.JumpToLowerBound(start);
        for (let info = iterator.GetCurrent() || next(); info && found.length < count; info = next())
            if (!info.deleted && info.start >= start)
                found.push(info);
        return found;
    }
    // While finished infos are hidden, one that is ticked off keeps its place until the list is shown anew. Otherwise
    // the next one would come up under the hand, and the next click would tick off the wrong one.
    function withTickedOff(found) {
        if (anew || configuration.showRead)
            return found;
        let place = 0;
        for (const info of shown) {
            const index = found[place] === info ? place : found.indexOf(info);
            if (index >= 0)
                place = index + 1;
            else if (info.read && !info.deleted)
                found.splice(place++, 0, info);
            else if (!info.deleted)
                // From here on the list was only cut off, because it is lower now.
                break;
        }
        return found;
    }
    function next() {
        const info = iterator.GetNext();
        if (info)
            return info;
        infos.readMore();
        return iterator.GetNext();
    }
    function show(found) {
        if (rows.count > found.length)
            rows.remove(found.length, rows.count - found.length);
        shown = found;
        anew = false;
        while (rows.count < found.length)
            rows.append({row: rows.count});
    }

    onVisibleChanged: refreshSoon()
    onPageChanged: refreshSoon()
    onPagesChanged: refreshSoon()
    Component.onDestruction: follow(null)

    Connections {
        target: view.configuration ? view.configuration.infoFilter : null
        function onChangedChanged() { view.showAnew(); }
    }
    // The list is refreshed when a dialog opens or closes, because an edit may make a filtered info visible again.
    Connections {
        target: customDialog
        function onInUseChanged() { view.showAnew(); }
    }
    Timer {
        id: soon

        interval: 0
        onTriggered: view.refresh()
    }
    ListModel {
        id: rows
    }

    Item {
        id: header

        width: parent.width
        height: stylesheet.minimumButtonSize

        SubTitle {
            id: heading

            anchors.verticalCenter: parent.verticalCenter
            x: stylesheet.marginSmall
            width: Math.min(implicitWidth, button.x - x)
            text: view.title
            elide: Text.ElideRight
            wrapMode: Text.NoWrap
        }
        TextZenta {
            anchors { left: heading.right; right: button.left; baseline: heading.baseline }
            leftPadding: stylesheet.margin
            text: view.ownerName
            color: stylesheet.textSecondary
            elide: Text.ElideRight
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
                        view.startAt(view.start);
                    }
                }
            })
        }
    }
    ListKeys {
        id: keys

        anchors { fill: parent; topMargin: header.height }
        list: list
        tabVisitsStops: false
        onEndRequested: view.readAll()
        onRowsRequested: {
            view.pages = Math.max(1, Math.ceil(count / view.page));
            view.refresh();
        }

        ListView {
            id: list

            anchors.fill: parent
            currentIndex: -1
            keyNavigationEnabled: false
            model: rows
            spacing: stylesheet.marginSmall
            boundsBehavior: Flickable.StopAtBounds
            clip: true
            cacheBuffer: 0
            onContentYChanged: {
                if (rows.count >= view.pages * view.page && contentY > originY
                        && contentY - originY + 1.5 * height > contentHeight)
                    ++view.pages;
            }

            T.ScrollBar.vertical: ScrollBarZenta { beside: list }

            delegate: Info {
                width: list.width
                info: view.shown[index] || null
                parts: view.configuration.infoConfiguration.visibleParts

                Connections {
                    target: view.shown[index] || null
                    function onReadChanged() { view.refreshSoon(); }
                    function onDeletedChanged() { view.refreshSoon(); }
                }
            }
        }
    }
    TextZenta {
        anchors { left: parent.left; right: parent.right; top: keys.top; topMargin: stylesheet.marginLarge }
        visible: view.infos !== null && rows.count === 0
        horizontalAlignment: Text.AlignHCenter
        textFormat: Text.StyledText
        text: qsTr("<i>Geen recente infos</i>") + appData.retranslateString
        color: stylesheet.textSecondary
    }
}
