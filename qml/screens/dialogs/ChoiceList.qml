import QtQuick 2.15
import QtQuick.Templates 2.15 as T
import Gallery 1.0

// A list to choose one entry from. `entries` are objects with a `text` and the
// `value` that the listener's itemClicked gets. Long lists can be filtered; Enter
// takes the first entry that is left.
DialogFrame {
    id: frame

    property var entries: []
    readonly property var shownEntries: entries.filter(entry => filter.accepts(entry.text))

    preferredWidth: stylesheet.px(440)
    bodyHeight: (filter.visible ? filter.height + stylesheet.margin : 0) + entries.length * stylesheet.minimumButtonSize

    function init(args) {
        frame.fill(args);
        if (entries.length > 10)
            filter.forceActiveFocus();
        else if (list.count > 0)
            list.itemAtIndex(0).forceActiveFocus(Qt.TabFocusReason);
    }
    function choose(entry) {
        listener.itemClicked(entry.value);
    }

    TextFilterZenta {
        id: filter

        width: parent.width
        visible: frame.entries.length > 10
        placeholderText: qsTr("Zoeken") + appData.retranslateString
        onAccepted: if (frame.shownEntries.length > 0) frame.choose(frame.shownEntries[0])
        Keys.onDownPressed: if (list.count > 0) list.itemAtIndex(0).forceActiveFocus(Qt.TabFocusReason)
    }
    ListView {
        id: list

        anchors { fill: parent; topMargin: filter.visible ? filter.height + stylesheet.margin : 0 }
        model: frame.shownEntries
        boundsBehavior: Flickable.StopAtBounds
        clip: true

        T.ScrollBar.vertical: ScrollBarZenta { beside: list }

        delegate: MenuItemZenta {
            width: list.width
            text: modelData.text
            // The end of a long name tells it from the others.
            wrapMode: Text.Wrap
            onClicked: frame.choose(modelData)
            onActiveFocusChanged: if (activeFocus) list.positionViewAtIndex(index, ListView.Contain)
            Keys.onDownPressed: {
                if (index + 1 < list.count)
                    list.itemAtIndex(index + 1).forceActiveFocus(Qt.TabFocusReason);
            }
            Keys.onUpPressed: {
                const above = index > 0 ? list.itemAtIndex(index - 1) : filter;
                if (above.visible)
                    above.forceActiveFocus(Qt.TabFocusReason);
            }
        }
    }
}
