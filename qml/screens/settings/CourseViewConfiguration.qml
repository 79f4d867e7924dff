import QtQuick 2.15
import Gallery 1.0
import "CourseNames.js" as CourseNames

SidePanel {
    id: panel

    readonly property var configuration: appData.courseViewConfiguration
    readonly property var courses: appData.userDataReady ? appData.GetCourses(calendar.showDate).qmlList : []
    // The chosen course is only compared so that this is evaluated again when another one is chosen.
    readonly property int shownID: appData.userDataReady && configuration.activeCourseID !== undefined
        ? configuration.GetCourseIDOn(calendar.showDate) : -1

    title: qsTr("Getoonde cursus") + appData.retranslateString

    Repeater {
        model: panel.courses

        RadioButtonZenta {
            width: panel.contentWidth
            text: CourseNames.nameOf(modelData)
            checked: panel.shownID === modelData.course.id
            onClicked: panel.configuration.activeCourseID = modelData.course.id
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
