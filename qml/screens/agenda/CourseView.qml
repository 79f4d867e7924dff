import QtQuick 2.15
import QtQuick.Templates 2.15 as T
import Gallery 1.0
import "CourseNames.js" as CourseNames

// The hours of one course from the shown date to the end of the school year. A year
// has many days: they are read in small steps, and only as far as can be seen.
Item {
    id: view

    readonly property var configuration: appData.courseViewConfiguration
    // The id is -1 until the user data are ready, because the default course isn't known before that. The chosen course
    // is only compared so that this is evaluated again when another one is chosen.
    readonly property int courseID: appData.userDataReady && configuration.activeCourseID !== undefined
        ? configuration.GetCourseIDBetween(firstDate, lastDate) : -1
    readonly property date firstDate: calendar.showDate
    readonly property date firstWeekDay: Days.mondayOf(firstDate)
    // The school year ends on 31 July.
    readonly property date lastDate: Days.at(firstDate.getFullYear() + (firstDate.getMonth() >= 7 ? 1 : 0), 6, 31)
    readonly property bool filled: visible && appData.userDataReady

    property int read: 0
    property bool complete: true
    property alias keys: keys

    function restart() {
        days.clear();
        read = 0;
        complete = !filled;
        readOn();
    }
    // Right after the rows were cleared, the list still has the height of the old ones.
    function isShort() {
        return !complete
            && (days.count === 0 || list.contentHeight < list.contentY - list.originY + 2 * list.height);
    }
    function readOn() {
        if (isShort())
            reader.start();
    }
    function readAll() {
        while (!complete)
            readWeek();
    }
    function readWeek() {
        for (let i = 0; i < 7 && !complete; ++i, ++read) {
            const date = Days.after(firstDate, read);
            if (date > lastDate) {
                complete = true;
                return;
            }
            const day = appData.GetDay(date);
            if (day && hasCourse(day))
                days.append({day: day});
        }
    }
    function hasCourse(day) {
        for (let row = 0; row < day.hours.rowCount(); ++row)
            if (isOfCourse(day.hours.data(day.hours.index(row, 0), 256)))
                return true;
        return false;
    }
    function isOfCourse(hour) {
        return hour !== null && hour.course !== null && hour.course.id === courseID;
    }
    function courseName() {
        const courses = filled ? appData.GetCourses(firstDate).qmlList : [];
        for (let i = 0; i < courses.length; ++i)
            if (courses[i].course.id === courseID)
                return CourseNames.nameOf(courses[i]);
        return "";
    }

    onFilledChanged: restart()
    onCourseIDChanged: restart()
    onFirstDateChanged: restart()
    Component.onCompleted: restart()

    Timer {
        id: reader

        interval: 0
        onTriggered: {
            // Since the timer was started, all rows may have come back after a download.
            if (!view.isShort())
                return;
            view.readWeek();
            list.forceLayout();
            view.readOn();
        }
    }
    ListModel {
        id: days

        dynamicRoles: true
    }

    UserSlider {
        id: slider

        width: parent.width
        weekSteps: true
        heading: view.courseName()
    }
    ListKeys {
        id: keys

        anchors { top: slider.bottom; bottom: parent.bottom; horizontalCenter: parent.horizontalCenter }
        width: Math.min(parent.width, stylesheet.textWidth)
        list: list
        tabVisitsStops: false
        onEndRequested: view.readAll()
        onRowsRequested: {
            while (!view.complete && days.count < count)
                view.readWeek();
        }

        ListView {
            id: list

            anchors.fill: parent
            currentIndex: -1
            keyNavigationEnabled: false
            model: days
            boundsBehavior: Flickable.StopAtBounds
            clip: true
            onContentYChanged: view.readOn()

            T.ScrollBar.vertical: ScrollBarZenta { beside: list }

            delegate: Column {
                id: entry

                // The day object may be deleted before this row is, so every use checks for null.
                readonly property var shownDay: model.day

                width: list.width

                DayTitle {
                    width: parent.width
                    date: entry.shownDay ? entry.shownDay.date : view.firstDate
                }
                Repeater {
                    model: entry.shownDay ? entry.shownDay.hours : null

                    Loader {
                        active: view.isOfCourse(modelData)
                        sourceComponent: Hour {
                            width: entry.width
                            hour: modelData
                        }
                    }
                }
                Item {
                    width: 1
                    height: stylesheet.margin
                }
            }
            TextZenta {
                anchors.centerIn: parent
                visible: view.complete && days.count === 0
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                wrapMode: Text.Wrap
                text: qsTr("Geen lesuren van deze cursus") + appData.retranslateString
                color: stylesheet.textSecondary
            }
        }
    }
}
