import QtQuick 2.15
import Gallery 1.0
import "CourseNames.js" as CourseNames

SidePanel {
    id: panel

    readonly property var courses: appData.userDataReady ? appData.GetCourses(calendar.showDate).qmlList : []
    readonly property Item view: agenda.courseView.item

    title: qsTr("Getoonde cursus") + appData.retranslateString

    Repeater {
        model: panel.courses

        RadioButtonZenta {
            width: panel.contentWidth
            text: CourseNames.nameOf(modelData)
            checked: panel.view !== null && panel.view.courseID === modelData.course.id
            onClicked: appData.courseViewConfiguration.activeCourseID = modelData.course.id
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
