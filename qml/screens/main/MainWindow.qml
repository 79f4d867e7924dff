import QtQuick 2.15
import QtQuick.Templates 2.15 as T
import Zenta 1.0
import Gallery 1.0
import "UserSwitcher.js" as Switcher

// The root of all screens. Documents below it read its properties by name: `stylesheet`, `customDialog`, `calendar`,
// `globalProperty`, `mainWindowData`. CMainWindow calls the functions from askLogin to showZadeve by name, on the GUI
// thread.
T.ApplicationWindow {
    id: window

    property CProperty globalProperty: appData.GetGlobalProperties()
    property var mainWindowData: null
    property var userSwitcher: null
    property var infoCategories: null
    property bool initialised: false
    // The account whose agenda was shown last.
    property string lastAccount: ""

    // The binding creates a style sheet for the chosen style. The old one is only destroyed when the new one is in
    // place, so that no screen ever sees a window without a style sheet.
    property Item stylesheet: makeStylesheet(globalProperty ? globalProperty.style : CProperty.S_DEFAULT)
    property Item previousStylesheet: null

    // Qt's layer for tool tips filters the window's events, and swallows a press while a tip is open. It is made here,
    // before CMainWindow installs its filter, so that the latter runs first and sees every long press begin.
    readonly property Item toolTipLayer: T.Overlay.overlay

    property alias customDialog: customDialog
    property alias workingMessage: workingMessage
    property alias messages: messages
    property alias calendar: agenda.calendar
    property alias agenda: agenda
    property alias undoScaleFactor: undoScaleFactor

    title: qsTr("Zadeve") + appData.retranslateString
    width: 640
    height: 480
    color: stylesheet.background

    function makeStylesheet(style) {
        const files = {};
        files[CProperty.S_BLACK] = "ZadeveStyle.qml";
        files[CProperty.S_BLUE_PINK] = "ZadeveStyleMirel.qml";
        files[CProperty.S_WHITE] = "ZadeveStyleWhite.qml";
        return Qt.createComponent(files[style] || "ZadeveStyle.qml").createObject(contentItem, {
            mainWindow: window,
            scaleFactor: Qt.binding(() => window.globalProperty ? window.globalProperty.scaleFactor : 1)
        });
    }
    onStylesheetChanged: {
        if (previousStylesheet)
            previousStylesheet.destroy();
        previousStylesheet = stylesheet;
    }

    // The agenda's shortcuts are switched off while this is true.
    readonly property bool dialogOpen: customDialog.inUse || workingMessage.inUse || messages.inUse
                                       || resetOverlay.visible

    signal menuRequested(var menu)
    onMenuRequested: popup.toggle(menu, toolBar.placeOf(menu))

    readonly property bool smallScreen: stylesheet.smallScreen
    onSmallScreenChanged: if (initialised) followSmallScreen()
    onMainWindowDataChanged: initIfNeeded()
    onActiveChanged: {
        if (active) {
            initIfNeeded();
            Qt.callLater(claimFreeFocus);
        }
    }

    function initIfNeeded() {
        if (initialised || !mainWindowData)
            return;
        initialised = true;
        followSmallScreen();
    }
    function followSmallScreen() {
        (smallScreen ? mainWindowData.day : mainWindowData.calendar).checked = true;
        mainWindowData.setSmallScreen(smallScreen);
    }

    // The item that has the focus, or had it when another window became active.
    property Item lastFocusItem: null

    // An on-screen keyboard is hidden when the focus moves to an item that takes no text.
    onActiveFocusItemChanged: {
        lastFocusItem = activeFocusItem || lastFocusItem;
        if (Qt.inputMethod.visible
            && !(activeFocusItem && activeFocusItem.inputMethodHints !== undefined && !activeFocusItem.readOnly))
            Qt.inputMethod.hide();
    }

    // ---- Functions that CMainWindow calls by name

    function askLogin(login) {
        if (messages.exec({source: "PasswordDialog.qml", login: login}) !== messages.accepted)
            return false;
        // What had the focus before is where the last user left it.
        giveFocusBack(null);
        showWorkingMessage(qsTr("Inloggen..."), 0, null);
        return true;
    }
    function showWorkingMessage(text, cancelFlag, notifier) {
        const message = {source: "WorkingMessage.qml", text: text, cancelFlag: cancelFlag, notifier: notifier};
        if (workingMessage.inUse)
            workingMessage.content.init(message);
        else
            workingMessage.show(message);
        // An open question keeps the keyboard's focus.
        if (messages.inUse)
            messages.forceActiveFocus();
    }
    function closeWorkingMessage() {
        workingMessage.close();
        preventBlankScreen();
    }
    function execMessage(title, text, buttons) {
        return messages.exec({source: "MessageBox.qml", title: title, text: text, buttons: buttons});
    }
    function askToConfirm(title, text) {
        const answer = messages.exec({source: "MessageBox.qml", title: title, text: text,
                                      buttons: CMessageBox.Yes | CMessageBox.No, defaultButton: CMessageBox.No});
        return answer === CMessageBox.Yes;
    }
    function isIdle() {
        return !dialogOpen && popup.menu === null;
    }
    function closeDialogs() {
        customDialog.clear();
    }
    function showMessage(title, text) {
        messages.show({source: "MessageBox.qml", title: title, text: text, buttons: CMessageBox.Ok});
    }
    // For a message that the user didn't ask for. The listener's buttonClicked gets the answer.
    function announce(title, text, buttons, listener) {
        messages.show({source: "MessageBox.qml", title: title, text: text, buttons: buttons, listener: listener,
                       isNews: true});
    }
    function getCurrentDate() {
        return calendar.showDate;
    }
    function nextDay() {
        calendar.nextDay();
    }
    function showZadeve() {
        // Somebody else would take the day that the last user had leafed to for today.
        if (lastAccount !== appData.account) {
            lastAccount = appData.account;
            calendar.setDate(new Date());
        }
        if (appData.loginUser.isUser && appData.showedUser.isShowOwn && appData.ownStudents.length > 0
                && switcher().switchToFirstStudentForUser())
            return;
        closeWorkingMessage();
        agenda.show(appData.GetDay(calendar.showDate));
    }

    // ---- Functions for the screens

    function switcher() {
        if (!userSwitcher)
            userSwitcher = new Switcher.CUserSwitcher();
        return userSwitcher;
    }
    function loadInfoCategories() {
        if (!infoCategories)
            infoCategories = appData.infoCategories;
        return infoCategories;
    }
    function userDataReadyChanged(ready) {
        if (ready)
            showZadeve();
        else
            reset();
    }
    function reset() {
        if (customDialog.hasNestedDialog() || (customDialog.inUse && !customDialog.shows("MessageBox.qml")))
            customDialog.clear();
        agenda.reset();
        if (userSwitcher)
            userSwitcher.reset();
    }
    function updateInfos() {
        if (appData.userDataReady)
            agenda.updateInfos();
    }
    function showOwnZadeve() {
        appData.ShowOwn();
    }
    function chooseStudent() {
        if (appData.loginUser.isTeacher)
            switcher().switchToStudentForTeacher();
        else if (appData.loginUser.isUser)
            switcher().switchToStudentForUser();
        visible = true;
    }
    // Returns the focus to the item that had it before a dialog or a menu opened. If that item is gone, the message or
    // the dialog that is still open gets it, or else the view.
    function giveFocusBack(item, hadFrame) {
        if (item && item !== contentItem && item.visible && item.enabled)
            item.forceActiveFocus(hadFrame ? Qt.TabFocusReason : Qt.OtherFocusReason);
        else if (!messages.takeFocus() && !customDialog.takeFocus())
            agenda.focusView();
    }
    // A dialog that closes while another window is active can't give the focus back, so the view takes it here.
    function claimFreeFocus() {
        if (activeFocusItem === contentItem)
            agenda.followView();
    }
    // Links in infos are written by other people, so only web and mail addresses are opened. Qt gives a clicked link as
    // it stands in the HTML, where an "&" is written in full.
    function openLink(link) {
        if (/^(https?|mailto):/i.test(link))
            Qt.openUrlExternally(link.replace(/&lt;/g, "<").replace(/&gt;/g, ">").replace(/&quot;/g, "\"")
                .replace(/&amp;/g, "&"));
    }
    // Call this after a click whose second half must do nothing, because it would undo the first or hit something else.
    function ignoreSecondHalf() {
        secondHalf.hasChanged = true;
    }
    // What was pressed before a dialog or a message opened would be clicked behind it, and take the keyboard. The click
    // that opens it has to end first. Working messages end no press, because they come and go while the user leafs.
    function endPresses() {
        Qt.callLater(mainWindowData.endPresses);
    }
    // Some drivers leave the window blank after a working message until something is drawn.
    function preventBlankScreen() {
        repaint.restart();
    }

    Component.onCompleted: {
        showWorkingMessage(qsTr("Downloaden gegevens..."), 0, appData.downloadNotifier);
        appData.UserDataReadyChanged.connect(userDataReadyChanged);
        appData.NewInfosAvailable.connect(updateInfos);
        if (appData.userDataReady)
            showZadeve();
    }
    Component.onDestruction: {
        appData.UserDataReadyChanged.disconnect(userDataReadyChanged);
        appData.NewInfosAvailable.disconnect(updateInfos);
    }

    MainActions {
        actions: window.mainWindowData
        onMenuRequested: window.menuRequested(menu)
        onStudentRequested: window.chooseStudent()
    }

    QtObject {
        id: undoScaleFactor

        property real previous: 1

        function buttonClicked(button) {
            if (button === CMessageBox.Yes)
                window.globalProperty.StoreScaleFactor();
            else
                window.globalProperty.scaleFactor = previous;
        }
    }

    ToolBar {
        id: toolBar

        width: parent.width
        onMenuRequested: window.menuRequested(menu)
    }
    CopyInfoHeader {
        id: copyHeader

        y: toolBar.height
        width: parent.width
        takesEscape: !window.dialogOpen && !popup.visible
        // A hidden button would keep the keyboard's focus, so the view takes it when the copying ends.
        onVisibleChanged: {
            if (visible)
                return;
            Qt.callLater(agenda.followView);
            ignoreSecondHalf();
        }
    }
    Agenda {
        id: agenda

        anchors { fill: parent; topMargin: toolBar.height + copyHeader.height }
        onViewChanged: popup.menu = null
    }
    ToolBarPopup {
        id: popup

        anchors { fill: parent; topMargin: toolBar.height }
        onMenuChanged: ignoreSecondHalf()
    }

    CustomDialog {
        id: customDialog

        anchors.fill: parent
        z: 100
        onInUseChanged: if (inUse) endPresses()
        onChanged: ignoreSecondHalf()
    }
    CustomDialog {
        id: workingMessage

        anchors.fill: parent
        z: 100
        backgroundOpacity: 0.88
        covered: messages.inUse || resetOverlay.visible
    }
    // Questions and the sign-in also have to be answered while a working message is up.
    CustomDialog {
        id: messages

        anchors.fill: parent
        z: 101
        onInUseChanged: if (inUse) endPresses()
        onChanged: ignoreSecondHalf()
    }

    // Takes the second half of a double click or a double tap when the first half changed what lies under the hand. It
    // would cancel the dialog that has just opened, or open what lies beneath the one that has just closed. Working
    // messages don't count, because they come and go while the user leafs with quick clicks.
    MouseArea {
        id: secondHalf

        property bool hasChanged: false

        anchors.fill: parent
        z: 102
        onPressed: {
            mouse.accepted = hasChanged && mainWindowData.isSecondHalf();
            hasChanged = false;
        }
    }

    Rectangle {
        anchors { right: parent.right; bottom: parent.bottom }
        width: 50
        height: 50
        color: "transparent"

        NumberAnimation on opacity {
            id: repaint

            running: false
            from: 1
            to: 0
            duration: 1000
        }
    }
    FactoryResetOverlay {
        id: resetOverlay

        anchors.fill: parent
        z: 1000000
        actions: window.mainWindowData
    }
}
