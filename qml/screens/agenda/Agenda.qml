import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// The panels below the tool bar. Which of them show follows from the checked view
// action:
//   calendar   the calendar, the day and the recent infos
//   day        the day
//   recentInfos
//   week, courseView   that view with its settings at the side
// A small screen shows the one panel that the action is named after.
Item {
    id: agenda

    property alias calendar: calendar
    property alias day: dayView
    property alias week: week
    property alias courseView: courseView
    readonly property string view: {
        for (const name of ["calendar", "day", "recentInfos", "week", "courseView"])
            if (mainWindowData && mainWindowData[name].checked)
                return name;
        return "day";
    }
    readonly property bool alone: stylesheet.smallScreen || view !== "calendar"
    readonly property bool onLeft: globalProperty !== null && globalProperty.calendarLocation === CProperty.Left
    readonly property int gap: stylesheet.smallScreen ? stylesheet.marginSmall : stylesheet.margin
    readonly property real sideWidth: Math.min(stylesheet.sidePanelWidth, Math.round(width * 0.48))

    // False while a press on an hour would open what nobody chose: a working message has come up since it began, or the
    // chosen day isn't shown yet.
    readonly property bool takesChoices: !dialogOpen && !dateChanged.running

    // Becomes true shortly after the first day was shown. The calendar's marks wait for it, because those of a whole
    // month take longer than the day itself.
    property bool marksDue: false

    // True while the hub replaces the data after a download. The screens are filled again before the next frame, so
    // what stays the same mustn't go in between, nor come a moment later.
    property bool replacing: false

    function show(day) {
        firstDayShown.start();
        dayView.day = day;
        recentInfos.initialise(calendar.showDate, appData.GetInfos(), appData.recentInfosConfiguration);
    }
    function reset() {
        marksDue = marksDue && replacing;
        dayView.day = null;
        recentInfos.reset();
    }
    function updateInfos() {
        if (view === "week" && week.item)
            appData.UpdateWeekInfos(week.item.firstDay);
        else if (view === "courseView" && courseView.item)
            appData.UpdateWeekInfos(courseView.item.firstWeekDay);
        else
            appData.UpdateInfos(calendar.showDate);
    }
    function focusView() {
        if (view === "calendar" && alone)
            return calendar.forceActiveFocus();
        const shown = {recentInfos: recentInfos, week: week.item, courseView: courseView.item}[view] || dayView;
        shown.keys.takeFocus();
    }
    function followView() {
        if (!dialogOpen)
            focusView();
    }

    Connections {
        target: appData
        function onDataAboutToBeReplaced() { agenda.replacing = true; }
        function onDataReplaced() { agenda.replacing = false; }
    }

    // The keyboard's focus moves to the view that is shown, so that it never stays in a hidden one.
    onViewChanged: Qt.callLater(followView)

    Timer {
        id: firstDayShown

        interval: 100
        onTriggered: agenda.marksDue = appData.userDataReady
    }

    // The calendar may move several times in one step; the timer makes sure that only the last day is loaded.
    Timer {
        id: dateChanged

        interval: 1
        onTriggered: {
            if (!appData.userDataReady)
                return;
            const day = appData.GetDay(calendar.showDate);
            if (day !== dayView.day)
                dayView.day = day;
            recentInfos.startAt(calendar.showDate);
        }
    }

    CalendarZenta {
        id: calendar

        // If the calendar were lower than this, the day marks would run into the numbers.
        readonly property real leastHeight: Math.min(stylesheet.px(232), agenda.height - 2 * agenda.gap)

        visible: agenda.view === "calendar"
        x: agenda.alone || agenda.onLeft ? agenda.gap : agenda.width - width - agenda.gap
        y: agenda.gap
        width: agenda.alone ? agenda.width - 2 * agenda.gap : agenda.sideWidth
        height: agenda.alone ? Math.min(agenda.height - 2 * agenda.gap, width * 1.2)
                             : Math.min(implicitHeight, Math.max(agenda.height * 0.55, leastHeight))
        keepsDate: dialogOpen || appData.copyInfo !== null
        onShowDateChanged: dateChanged.restart()
        onDateSelected: {
            ignoreSecondHalf();
            // A small screen shows the calendar alone, so choosing a day switches to the day view.
            if (stylesheet.smallScreen)
                mainWindowData.day.Trigger();
        }

        dayMarks: agenda.marksDue && visible ? marks : null

        Component {
            id: marks

            DayMarks {
                courseID: agenda.view === "courseView"
                    ? appData.courseViewConfiguration.activeCourseID : CInfoModelForDay.CourseIDNull
            }
        }
    }
    RecentInfos {
        id: recentInfos

        readonly property bool beside: agenda.view === "calendar" && !agenda.alone

        visible: beside || agenda.view === "recentInfos"
        x: beside ? calendar.x : (agenda.width - width) / 2
        y: beside ? calendar.y + calendar.height + agenda.gap : agenda.gap
        width: beside ? calendar.width : Math.min(agenda.width - 2 * agenda.gap, stylesheet.textWidth)
        height: agenda.height - y - agenda.gap
        ownerName: appData.showedUser.isStudent ? appData.showedUsername : ""
        onBesideChanged: showAnew()
    }
    Day {
        id: dayView

        readonly property bool beside: agenda.view === "calendar" && !agenda.alone
        readonly property real room: agenda.width - 2 * agenda.gap - (beside ? agenda.sideWidth + agenda.gap : 0)

        visible: beside || agenda.view === "day"
        width: Math.min(room, beside ? room : stylesheet.textWidth)
        x: beside ? (agenda.onLeft ? agenda.sideWidth + 2 * agenda.gap : agenda.gap) : (agenda.width - width) / 2
        y: agenda.gap
        height: agenda.height - 2 * agenda.gap
    }

    component ViewWithSettings: Item {
        id: both

        property string name
        property string view
        property string settings
        property var configuration
        readonly property Item item: viewLoader.item
        // The least width in which the view can be read. Where the settings would leave it less, they stay hidden until
        // the user asks for them.
        property real leastWidth: 0
        readonly property int widestSettings: stylesheet.px(300)
        readonly property bool cramped: width - widestSettings - toggler.width - agenda.gap < leastWidth
        property bool openedAnyway: false
        readonly property bool settingsVisible: cramped ? openedAnyway : configuration.showConfig
        readonly property real settingsWidth: settingsVisible ? Math.min(widestSettings, width * 0.48) : 0

        visible: agenda.view === name
        anchors.fill: parent
        anchors.margins: agenda.gap

        Loader {
            id: viewLoader

            active: both.visible || item !== null
            source: both.view
            x: agenda.onLeft ? both.settingsWidth + toggler.width + agenda.gap : 0
            width: both.width - both.settingsWidth - toggler.width - agenda.gap
            height: both.height
        }
        SidePanelToggler {
            id: toggler

            x: agenda.onLeft ? both.settingsWidth : both.width - both.settingsWidth - width
            height: both.height
            open: both.settingsVisible
            onLeft: agenda.onLeft
            onClicked: {
                ignoreSecondHalf();
                if (both.cramped)
                    both.openedAnyway = !both.openedAnyway;
                else
                    both.configuration.showConfig = !both.configuration.showConfig;
            }
        }
        Loader {
            active: (appData.userDataReady || agenda.replacing)
                && (both.settingsVisible && both.visible || item !== null)
            asynchronous: true
            visible: both.settingsVisible
            source: both.settings
            x: agenda.onLeft ? 0 : both.width - width
            width: both.settingsWidth
            height: both.height
        }
    }
    ViewWithSettings {
        id: week

        name: "week"
        view: "Week.qml"
        settings: "WeekConfiguration.qml"
        configuration: appData.weekConfiguration
        leastWidth: stylesheet.px(720)
    }
    ViewWithSettings {
        id: courseView

        name: "courseView"
        view: "CourseView.qml"
        settings: "CourseViewConfiguration.qml"
        configuration: appData.courseViewConfiguration
    }
}
