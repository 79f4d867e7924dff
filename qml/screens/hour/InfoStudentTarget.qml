import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// Who sees an info. Argument: `info`.
DialogFrame {
    id: frame

    property CInfo info: null
    property var model: null
    property var courses: []

    title: qsTr("Zichtbaar voor") + appData.retranslateString
    preferredWidth: stylesheet.px(680)
    bodyHeight: column.contentHeight

    function init(args) {
        info = args.info;
        model = appData.createStudentTargetModel(info);
        courses = info.course ? [info.course] : Array.prototype.slice.call(appData.GetOwnCourses(info.start).qmlList);
    }

    ScrollColumn {
        id: column

        anchors.fill: parent

        TextZenta {
            width: parent.width
            wrapMode: Text.Wrap
            textFormat: Text.StyledText
            text: (frame.info === null ? ""
                : !frame.info.target.isNull && !frame.info.target.isCourse ? qsTr("Dit item is zichtbaar voor:")
                : frame.info.course ? qsTr("Dit item is <b>zichtbaar voor de hele cursus</b>. Duid de gewenste leerlingen aan als je dit enkel voor hen zichtbaar wil maken.")
                : qsTr("Dit item is <b>enkel zichtbaar voor jezelf</b>. Duid de gewenste leerlingen aan als je dit ook voor hen zichtbaar wil maken."))
                + appData.retranslateString
        }
        TextZenta {
            width: parent.width
            visible: text !== "" && frame.info !== null && !frame.info.target.isNull && !frame.info.target.isCourse
            text: frame.info ? frame.info.targetNames : ""
            font.weight: Font.DemiBold
            wrapMode: Text.Wrap
        }
        Repeater {
            model: frame.courses

            Column {
                id: course

                readonly property var classes: modelData.courseClasses

                width: column.columnWidth

                SubTitle {
                    width: parent.width
                    topPadding: stylesheet.margin
                    text: modelData.subject ? modelData.subject.name : ""
                }
                Repeater {
                    model: course.classes

                    CheckGroup {
                        readonly property var targets: frame.model.getStudentsForCourseClass(modelData)

                        width: course.width
                        text: modelData.abbreviation.replace(/\$/g, " ")
                        students: targets
                        state: targets.checkState
                        expanded: course.classes.length === 1 || targets.preferExpanded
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

                width: column.columnWidth

                MenuItemZenta {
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
}
