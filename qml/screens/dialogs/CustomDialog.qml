import QtQuick 2.15
import QtQuick.Window 2.15
import Zenta 1.0
import Gallery 1.0

// A stack of dialogs over its parent. A dialog shown while one is open goes to a
// nested stack of the same kind; closing closes the innermost one first.
//
// `show` and `exec` take one object: `source`, the file of the content; `listener`,
// whose functions the content calls (ok, cancel, buttonClicked, itemClicked); and
// whatever that content reads in its `init`. The content may have
//   dialog      set to this stack
//   listener    set to the given listener, or to the stack's own
//   init(args)  called before it shows
//   cancel()    called instead of just closing, when the user leaves it
//   staysOnClickBeside  true when a click beside the content must not cancel it
//   reset()     called when the stack is cleared
//   news        the text of a message that the user didn't ask for. No key but Escape does anything to it until
//               Tab or the mouse has gone to a button, because he may be typing.
FocusScope {
    id: stack

    readonly property int rejected: 0
    readonly property int accepted: 1
    enum ShowType { Show, Exec }

    property bool inUse: false
    property int exitCode: rejected
    property int showType: CustomDialog.Show
    property var listener: ownListener
    property real backgroundOpacity: stylesheet.overlayOpacity
    // True while something else lies over this stack, so that its content can stop animating.
    property bool covered: false
    property Item focusBefore: null
    property bool hadFocusFrame: false
    readonly property alias content: customLoader.item

    enabled: inUse
    visible: inUse || opacity > 0
    opacity: inUse ? 1 : 0

    Behavior on opacity {
        NumberAnimation { duration: 200 }
    }
    // Emitted when this stack or a nested one opens, closes or begins to replace what it shows.
    signal changed()
    onInUseChanged: changed()
    // The content is unloaded after closing, because the objects that it shows may be deleted soon.
    onVisibleChanged: if (!visible && !inUse) customLoader.source = ""

    function show(args, properties) {
        if (inUse)
            nested.item.show(args, properties);
        else
            showThis(args, properties);
    }
    function showThis(args, properties) {
        showType = CustomDialog.Show;
        doShow(args, properties);
    }
    function exec(args) {
        if (inUse)
            return nested.item.exec(args);
        showType = CustomDialog.Exec;
        exitCode = rejected;
        doShow(Object.assign({}, args, {listener: ownListener}));
        eventLoop.Exec();
        return exitCode;
    }
    // Replaces what is shown, sliding the old content out and the new one in.
    function showNext(args) {
        if (hasNestedDialog())
            nested.item.showNext(args);
        else if (inUse)
            slide.start(args);
        else
            show(args);
    }
    function doShow(args, properties) {
        if (!inUse) {
            focusBefore = Window.activeFocusItem;
            hadFocusFrame = focusBefore !== null && focusBefore.visualFocus === true;
        }
        nested.active = true;
        inUse = true;
        load(args, properties);
    }
    function load(args, properties) {
        listener = args.listener || ownListener;
        forceActiveFocus();
        emptyItem.forceActiveFocus();
        customLoader.setSource(args.source, Object.assign({}, properties));
        if (!content)
            return;
        if (content.dialog !== undefined)
            content.dialog = stack;
        if (content.listener !== undefined)
            content.listener = listener;
        if (content.init)
            content.init(args);
    }
    function close() {
        if (hasNestedDialog()) {
            nested.item.close();
        } else if (inUse) {
            const back = focusBefore;
            const hadFocus = activeFocus;
            inUse = false;
            focusBefore = null;
            // The focus is only given back if this stack had it; another stack may have it by now.
            if (hadFocus)
                giveFocusBack(back, hadFocusFrame);
            eventLoop.Exit();
        }
    }
    function cancel() {
        if (content && content.cancel)
            content.cancel();
        else
            close();
    }
    // The user clicked or tapped beside the dialog.
    function leave() {
        if (!(content && content.staysOnClickBeside))
            cancel();
    }
    function clear() {
        if (nested.item)
            nested.item.clear();
        if (content && content.reset)
            content.reset();
        close();
        customLoader.source = "";
    }
    function hasNestedDialog() {
        return nested.item !== null && nested.item.inUse;
    }
    // Gives the keyboard to the innermost dialog, without any of its items. False when no dialog is open.
    function takeFocus() {
        if (hasNestedDialog())
            return nested.item.takeFocus();
        if (inUse) {
            emptyItem.forceActiveFocus();
            emptyItem.ignoresTyping = true;
        }
        return inUse;
    }
    function shows(file) {
        return customLoader.source.toString() === Qt.resolvedUrl(file).toString();
    }

    CEventLoop {
        id: eventLoop
    }
    QtObject {
        id: ownListener

        function ok() {
            stack.exitCode = stack.accepted;
            stack.close();
        }
        function cancel() {
            stack.exitCode = stack.rejected;
            stack.close();
        }
        function buttonClicked(button) {
            stack.exitCode = button;
        }
        function itemClicked(item) {
            stack.close();
        }
    }

    // Escape acts on the key press, because a text area doesn't pass the release on.
    Keys.onPressed: {
        if (event.key === Qt.Key_Escape || event.key === Qt.Key_Back) {
            event.accepted = true;
            cancel();
        }
    }
    Keys.onReturnPressed: focusNext()
    Keys.onEnterPressed: focusNext()

    // The key that closed this stack comes here too, when the focus is already back where it was.
    function focusNext() {
        if (activeFocus)
            Window.activeFocusItem.nextItemInFocusChain(true).forceActiveFocus(Qt.TabFocusReason);
    }

    Rectangle {
        anchors.fill: parent
        color: stylesheet.overlay
        opacity: stack.backgroundOpacity
    }
    // What lies behind the dialog must hear no button: the middle one would paste into a text there.
    MouseArea {
        anchors.fill: parent
        acceptedButtons: Qt.AllButtons
        hoverEnabled: true
        onClicked: if (mouse.button === Qt.LeftButton) stack.leave()
        onWheel: wheel.accepted = true
    }
    // Takes the fingers beside the dialog. For a mouse area Qt makes the first finger the mouse, and a thumb that rests
    // there would keep the other hand from scrolling and writing in the dialog.
    MultiPointTouchArea {
        // When each finger came down, by its id, because hands take over from each other. It is 0 for a finger in the
        // dialog: what lies there knows only one, and the second comes here.
        property var began: ({})

        function isBeside(point) {
            return !customLoader.contains(mapToItem(customLoader, point.x, point.y));
        }
        function isTap(point) {
            const way = Math.abs(point.x - point.startX) + Math.abs(point.y - point.startY);
            return way < Qt.styleHints.startDragDistance
                && Date.now() - began[point.pointId] < Qt.styleHints.mousePressAndHoldInterval;
        }

        anchors.fill: parent
        mouseEnabled: false
        onPressed: touchPoints.forEach(point => began[point.pointId] = isBeside(point) ? Date.now() : 0)
        onReleased: if (!stack.hasNestedDialog() && touchPoints.some(isTap)) stack.leave()
    }

    // The first and the last item keep the Tab key inside the dialog.
    Item {
        activeFocusOnTab: true
        onActiveFocusChanged: {
            if (activeFocus)
                lastItem.nextItemInFocusChain(false).forceActiveFocus(Qt.BacktabFocusReason);
        }
    }
    Item {
        id: emptyItem

        readonly property string news: stack.content && stack.content.news || ""
        // Set when the item that had the focus has gone, because the user may be typing in it.
        property bool ignoresTyping: false

        onActiveFocusChanged: ignoresTyping = false
        Accessible.role: Accessible.AlertMessage
        Accessible.name: news
        Keys.onPressed: event.accepted = (news !== "" || ignoresTyping)
            && event.key !== Qt.Key_Escape && event.key !== Qt.Key_Back
        Keys.onTabPressed: stack.focusNext()
        Keys.onBacktabPressed: lastItem.nextItemInFocusChain(false).forceActiveFocus(Qt.BacktabFocusReason)
    }
    Loader {
        id: customLoader

        anchors.verticalCenter: parent.verticalCenter
        x: (parent.width - width) / 2 + slide.offset
    }
    Loader {
        id: nested

        anchors.fill: parent
        active: false
        source: "CustomDialog.qml"
        onLoaded: item.changed.connect(stack.changed)
    }
    Item {
        id: lastItem

        activeFocusOnTab: true
        onActiveFocusChanged: {
            if (!activeFocus)
                return;
            const first = emptyItem.nextItemInFocusChain(true);
            (first === lastItem ? emptyItem : first).forceActiveFocus(Qt.TabFocusReason);
        }
    }

    SequentialAnimation {
        id: slide

        property real offset: 0
        property var next: null

        function start(args) {
            stack.changed();
            next = args;
            restart();
        }

        NumberAnimation { target: slide; property: "offset"; to: stack.width; duration: 100 }
        ScriptAction {
            script: {
                stack.load(slide.next);
                slide.offset = -stack.width;
            }
        }
        NumberAnimation { target: slide; property: "offset"; to: 0; duration: 100 }
    }
}
