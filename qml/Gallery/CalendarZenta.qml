import QtQuick 2.15
import "Days.js" as Days

// The month calendar. It also knows the names of days and months for the screens:
// the desktop's locale need not be the language of the program.
FocusScope {
    id: calendar

    property date today: startOfDay(new Date())
    property date showDate: today
    // While this is true, the shown date doesn't go along with today.
    property bool keepsDate: false
    // Gives the present moment. A test sets a clock of its own.
    property var clock: () => new Date()
    // The days that were today since the shown date last could go along.
    property var formerDays: []
    // This component is drawn in every cell of the month that holds the shown date. Its parent has the cell's `date`.
    property Component dayMarks: null

    readonly property var dayNames: appData.retranslate
        ? [qsTr("ma"), qsTr("di"), qsTr("wo"), qsTr("do"), qsTr("vr"), qsTr("za"), qsTr("zo")] : []
    readonly property var monthNames: appData.retranslate
        ? [qsTr("Januari"), qsTr("Februari"), qsTr("Maart"), qsTr("April"), qsTr("Mei"), qsTr("Juni"),
           qsTr("Juli"), qsTr("Augustus"), qsTr("September"), qsTr("Oktober"), qsTr("November"), qsTr("December")] : []

    signal dateSelected(date date)

    implicitWidth: stylesheet.sidePanelWidth
    implicitHeight: header.height + days.height + 6 * stylesheet.minimumButtonSize * 0.9
    activeFocusOnTab: true

    function startOfDay(date) {
        return Days.after(date, 0);
    }
    function dayAbbreviation(date) {
        return dayNames[(date.getDay() + 6) % 7];
    }

    function setDate(date) {
        const day = startOfDay(date);
        if (day.getTime() !== showDate.getTime())
            showDate = day;
        showMonth(false);
    }
    // A function of the calendar, because the month that was clicked may be gone as soon as the date is set.
    function select(date) {
        forceActiveFocus(Qt.MouseFocusReason);
        setDate(date);
        dateSelected(date);
    }
    function moveDays(days) {
        setDate(Days.after(showDate, days));
    }
    // Counts from the month in view, which needn't be that of the shown day after a flick. When the new month is too
    // short for the shown day, its last day is taken.
    function moveMonths(steps) {
        const from = visible ? months.currentIndex : monthIndex(showDate);
        const last = Days.at(months.firstYear, from + steps + 1, 0);
        setDate(Days.at(last.getFullYear(), last.getMonth(), Math.min(showDate.getDate(), last.getDate())));
    }
    // The planner may stay open overnight. A shown date that was today then goes along with the clock, but not before
    // 4 o'clock, because who writes past midnight is still at work on the day before.
    function followClock() {
        const now = clock();
        const day = startOfDay(now);
        if (day.getTime() !== today.getTime()) {
            formerDays.push(today.getTime());
            today = day;
        }
        if (keepsDate || now.getHours() < 4)
            return;
        if (formerDays.includes(showDate.getTime()))
            setDate(today);
        formerDays = [];
    }
    function nextDay() { moveDays(1); }
    function previousDay() { moveDays(-1); }
    function nextWeek() { moveDays(7); }
    function previousWeek() { moveDays(-7); }
    function nextMonth() { moveMonths(1); }
    function previousMonth() { moveMonths(-1); }

    function monthIndex(date) {
        return 12 * (date.getFullYear() - months.firstYear) + date.getMonth();
    }
    function showMonth(atOnce) {
        // Creating a month takes a while, so a hidden calendar waits until it is shown.
        if (!visible)
            return;
        const index = monthIndex(showDate);
        if (atOnce || Math.abs(index - months.currentIndex) > 1)
            months.positionViewAtIndex(index, ListView.SnapPosition);
        months.currentIndex = index;
    }

    Component.onCompleted: {
        // The assignment ends the binding to `today`, because only followClock decides when the shown date goes along.
        showDate = today;
        showMonth(true);
    }
    onVisibleChanged: showMonth(true)
    // One dialog may open as soon as another has closed, hence the delay.
    onKeepsDateChanged: Qt.callLater(followClock)

    Keys.onLeftPressed: previousDay()
    Keys.onRightPressed: nextDay()
    Keys.onUpPressed: previousWeek()
    Keys.onDownPressed: nextWeek()
    Keys.onPressed: {
        if (event.key === Qt.Key_PageUp)
            previousMonth();
        else if (event.key === Qt.Key_PageDown)
            nextMonth();
        else if (event.key === Qt.Key_Home)
            setDate(today);
        else
            return;
        event.accepted = true;
    }

    // After a sleep, the user is at work within seconds.
    Timer {
        interval: 5000
        running: true
        repeat: true
        onTriggered: calendar.followClock()
    }

    Rectangle {
        anchors.fill: parent
        radius: stylesheet.radius
        color: stylesheet.surface
        border.width: calendar.activeFocus ? stylesheet.focusWidth : stylesheet.borderWidth
        border.color: calendar.activeFocus ? stylesheet.focusColor : stylesheet.border
    }

    HeaderSlider {
        id: header

        width: parent.width
        previousText: qsTr("Vorige maand") + appData.retranslateString
        nextText: qsTr("Volgende maand") + appData.retranslateString
        onPrevious: calendar.previousMonth()
        onNext: calendar.nextMonth()

        SubTitle {
            width: parent.width
            height: parent.height
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
            text: calendar.monthNames.length === 0 ? ""
                : calendar.monthNames[months.currentIndex % 12] + " "
                    + (months.firstYear + Math.floor(months.currentIndex / 12))
        }
    }
    Row {
        id: days

        y: header.height
        x: stylesheet.marginSmall

        Repeater {
            model: calendar.dayNames

            TextZenta {
                width: months.width / 7
                height: stylesheet.px(20)
                horizontalAlignment: Text.AlignHCenter
                text: modelData
                color: stylesheet.textSecondary
                font.pixelSize: stylesheet.fontPixelSizeSmall
            }
        }
    }
    ListView {
        id: months

        readonly property int firstYear: 1900
        // The index of the month that draws day marks. It follows the shown date once that month has slid in.
        property int marked: calendar.monthIndex(calendar.showDate)

        Behavior on marked {
            SequentialAnimation {
                PauseAnimation { duration: months.highlightMoveDuration }
                PropertyAction {}
            }
        }

        anchors { fill: parent; topMargin: header.height + days.height; margins: stylesheet.marginSmall }
        orientation: ListView.Horizontal
        snapMode: ListView.SnapOneItem
        highlightRangeMode: ListView.StrictlyEnforceRange
        highlightMoveDuration: 150
        // The months beside the shown one are only made when they slide in, so that the start doesn't wait for them.
        cacheBuffer: 0
        displayMarginBeginning: -1
        displayMarginEnd: -1
        clip: true
        model: 12 * 300
        onWidthChanged: positionViewAtIndex(currentIndex, ListView.SnapPosition)

        delegate: Loader {
            // With delegates of no width the list would create all months at once.
            width: Math.max(months.width, 7)
            height: months.height
            // The list always creates its first row before it moves to the shown month; that row stays empty.
            active: index > 0
            sourceComponent: CalendarMonth {
                year: months.firstYear + Math.floor(index / 12)
                month: index % 12
                today: calendar.today
                showDate: calendar.showDate
                dayMarks: index === months.marked ? calendar.dayMarks : null
                onDateSelected: calendar.select(date)
            }
        }
    }
}
