import QtQuick 2.15
import Gallery 1.0
import "CourseNames.js" as CourseNames

SidePanel {
    id: panel

    // While a download replaces the data, the list stays as it was. It holds no objects of theirs, and the buttons go
    // by its length, so that the focus can stay on one of them.
    property var courses: []
    readonly property var current: agenda.replacing ? null : read()
    onCurrentChanged: if (current) courses = current
    readonly property Item view: agenda.courseView.item

    function read() {
        return appData.userDataReady ? Array.from(appData.GetCourses(calendar.showDate).qmlList, entry =>
            ({id: entry.course.id, name: CourseNames.nameOf(entry)})) : [];
    }

    title: qsTr("Getoonde cursus") + appData.retranslateString

    Repeater {
        model: panel.courses.length

        RadioButtonZenta {
            readonly property var course: panel.courses[index] || {id: -1, name: ""}

            width: panel.contentWidth
            text: course.name
            checked: panel.view !== null && panel.view.courseID === course.id
            onClicked: appData.courseViewConfiguration.activeCourseID = course.id
        }
    }
    TextZenta {
        width: panel.contentWidth
        visible: panel.courses.length === 0
        text: qsTr("Geen cursussen") + appData.retranslateString
        color: stylesheet.textSecondary
        wrapMode: Text.Wrap
    }
}
