import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0
import "CourseNames.js" as CourseNames

// Lets the user choose the students who see the info in the argument `info`.
DialogFrame {
    id: frame

    property CInfo info: null
    property var model: null
    property var courses: []
    readonly property bool targeted: info !== null && !info.target.isNull && !info.target.isCourse
    readonly property bool isForCourse: info !== null && info.course !== null
                                        && !(info.category && info.category.isPrivate)

    title: qsTr("Zichtbaar voor") + appData.retranslateString
    preferredWidth: stylesheet.px(780)
    // The dialog has its full height from the start, so that folding a class doesn't move it away under the mouse.
    bodyHeight: availableHeight

    // An upload must not send a half-made choice, which can be the whole course. While this dialog fades out, the next
    // one can make `open` true again, so only closing counts here.
    onOpenChanged: if (!open && info) info.choosingTargets = false

    function init(args) {
        info = args.info;
        info.choosingTargets = true;
        model = appData.createStudentTargetModel(info);
        courses = info.course ? [info.course] : Array.from(appData.GetOwnCourses(info.start).qmlList);
        column.focusFirst();
    }

    // The summary has a fixed height, so that the names below don't move away under the finger when it changes.
    TextZenta {
        id: summary

        width: parent.width
        height: stylesheet.px(stylesheet.smallScreen ? 76 : 42)
        wrapMode: Text.Wrap
        elide: Text.ElideRight
        textFormat: Text.StyledText
        text: (frame.info === null ? ""
            : frame.targeted
                ? qsTr("Dit item is zichtbaar voor:") + " <b>" + appData.escapeHtml(frame.info.targetNames) + "</b>"
            : frame.isForCourse
                ? qsTr("Dit item is <b>zichtbaar voor de hele cursus</b>. "
                       + "Duid de gewenste leerlingen aan als je dit enkel voor hen zichtbaar wil maken.")
            : qsTr("Dit item is <b>enkel zichtbaar voor jezelf</b>. "
                   + "Duid de gewenste leerlingen aan als je dit ook voor hen zichtbaar wil maken."))
            + appData.retranslateString
    }
    ScrollColumn {
        id: column

        anchors { fill: parent; topMargin: summary.height }
        spacing: 0

        Repeater {
            model: frame.courses

            Column {
                id: course

                readonly property var classes: modelData.courseClasses
                readonly property string subject: CourseNames.subjectOf(modelData)

                width: column.width

                Repeater {
                    model: course.classes

                    CheckGroup {
                        readonly property var targets: frame.model.getStudentsForCourseClass(modelData)

                        width: course.width
                        text: CourseNames.join(course.subject, modelData.abbreviation.replace(/\$/g, " "))
                        students: targets
                        state: targets.checkState
                        expanded: frame.courses.length === 1 && course.classes.length === 1 || targets.preferExpanded
                        onStateChosen: targets.checkState = state
                    }
                }
            }
        }
        Repeater {
            model: frame.model && frame.info && !frame.info.course ? frame.model.leerjaars : null

            Column {
                id: year

                property bool expanded: model.classes.preferExpanded
                readonly property var classes: model.classes

                width: column.width

                MenuItemZenta {
                    readonly property int focusRank: 0

                    width: parent.width
                    leftPadding: stylesheet.margin
                    source: year.expanded ? "qrc:/Images/ArrowDown" : "qrc:/Images/ArrowRight"
                    text: qsTr("Leerjaar %1").arg(model.display) + appData.retranslateString
                    onClicked: year.expanded = !year.expanded
                }
                Repeater {
                    model: year.expanded ? year.classes : null

                    CheckGroup {
                        x: stylesheet.marginLarge
                        width: year.width - x
                        text: model.display
                        students: model.students
                        state: model.students.checkState
                        expanded: model.students.preferExpanded
                        onStateChosen: students.checkState = state
                    }
                }
            }
        }
    }
    buttons: OkButton { onClicked: frame.dialog.close() }
}
