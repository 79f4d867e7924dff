import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0
import "CourseNames.js" as CourseNames

// One info in a list of infos; `parts` says what of it is shown. Space changes its read mark, and Return opens its
// first link.
Rectangle {
    id: view

    property CInfo info: null
    property int parts: 0
    // True when date, course, category and creator fit on one line.
    readonly property bool wide: width > stylesheet.px(480)
    // Makes the info a stop of ListKeys.
    readonly property int focusRank: 0

    height: Math.max(content.height + 2 * stylesheet.margin, stylesheet.minimumButtonSize)
    radius: stylesheet.radius
    color: has(CInfoConfiguration.P_ColorCreator) && info && info.creator.isTeacher
        ? stylesheet.titleBackground : stylesheet.surface
    border.width: activeFocus ? stylesheet.focusWidth : stylesheet.borderWidth
    border.color: activeFocus ? stylesheet.focusColor : stylesheet.border

    Keys.onSpacePressed: mark.toggle()
    Keys.onReturnPressed: followLink(event)
    Keys.onEnterPressed: followLink(event)

    function identity() {
        return info ? [info.start.getTime(), info.text].join() : "";
    }
    function has(part) {
        return (parts & part) !== 0;
    }
    // An info without a link leaves the key to what lies around the list.
    function followLink(event) {
        event.accepted = has(CInfoConfiguration.P_Info) && info !== null && info.firstLink !== "";
        if (event.accepted)
            openLink(info.firstLink);
    }
    function when() {
        return [has(CInfoConfiguration.P_DayOfWeek) ? calendar.dayAbbreviation(info.start) : "",
                has(CInfoConfiguration.P_Date) ? Qt.formatDate(info.start, "dd/MM") : "",
                has(CInfoConfiguration.P_Hour) ? Qt.formatTime(info.start, "hh:mm") : ""]
                    .filter(text => text !== "").join(" ");
    }
    function course() {
        if (!info.course)
            return "";
        const subject = has(CInfoConfiguration.P_Subject) ? CourseNames.subjectOf(info.course) : "";
        const classes = has(CInfoConfiguration.P_Class) ? info.course.classNames : "";
        return CourseNames.join(subject, classes);
    }

    function people() {
        return [has(CInfoConfiguration.P_Category) && info && info.category ? info.category.name : "",
                has(CInfoConfiguration.P_Creator) && info ? info.creator.name : ""]
                    .filter(text => text !== "").join(" · ");
    }

    Component {
        id: people

        TextZenta {
            text: view.people()
            color: stylesheet.textSecondary
            font.pixelSize: stylesheet.fontPixelSizeSmall
            elide: Text.ElideRight
        }
    }
    Rectangle {
        visible: view.info !== null && view.info.category !== null && view.info.category.colorValid
        x: stylesheet.borderWidth
        y: stylesheet.radius
        width: stylesheet.px(4)
        height: parent.height - 2 * y
        color: visible ? stylesheet.markColor(view.info.category.color) : "transparent"
    }
    Column {
        id: content

        x: stylesheet.margin + stylesheet.marginSmall
        y: stylesheet.margin
        width: parent.width - x - stylesheet.margin
        spacing: 2

        Item {
            width: parent.width
            height: Math.max(when.height, course.height)
            visible: when.text !== "" || course.text !== "" || view.wide && view.people() !== ""

            TextZenta {
                id: when

                text: view.info ? view.when() : ""
                color: stylesheet.textSecondary
                font.pixelSize: stylesheet.fontPixelSizeSmall
                anchors.baseline: course.baseline
            }
            TextZenta {
                id: course

                x: when.width + (when.width > 0 ? stylesheet.margin : 0)
                width: Math.min(implicitWidth, mark.x - x - stylesheet.marginSmall)
                text: view.info ? view.course() : ""
                font.weight: Font.DemiBold
                elide: Text.ElideRight
            }
            Loader {
                active: view.wide
                sourceComponent: people
                x: course.x + course.width + (course.width > 0 ? stylesheet.margin : 0)
                y: when.y
                width: mark.x - x - stylesheet.margin
            }
            ReadMark {
                id: mark

                anchors.right: parent.right
                visible: view.info !== null && (view.info.read || view.info.readEditable)
                info: view.info
                color: stylesheet.textSecondary
            }
        }
        Loader {
            active: !view.wide && view.people() !== ""
            visible: active
            sourceComponent: people
            width: parent.width
        }
        TextZenta {
            width: parent.width
            visible: view.has(CInfoConfiguration.P_Info) && text !== ""
            text: view.info === null ? "" : view.info.hasHTML ? view.info.textHTML : view.info.text
            textFormat: view.info !== null && view.info.hasHTML ? Text.StyledText : Text.PlainText
            linkColor: stylesheet.accent
            wrapMode: Text.Wrap
            onLinkActivated: openLink(link)
        }
    }
}
