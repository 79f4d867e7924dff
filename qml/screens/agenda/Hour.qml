import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// Shows one hour with its infos; every list of hours uses it. The week sets `compact`, which gives smaller type and
// leaves nothing to press but the hour itself.
FocusScope {
    id: view

    property CHour hour: null
    property var filter: null
    property bool compact: false
    property bool titleVisible: true
    property bool copyTarget: false
    property int minimumHeight: stylesheet.minimumButtonSize
    // Extra height that the hour's background fills without pushing the next hour down.
    property real stretch: 0
    // Makes the hour a stop of ListKeys.
    readonly property int focusRank: 0

    readonly property bool hasError: hour !== null && hour.hasError
    readonly property bool cancelled: hour !== null && hour.studentCourseScheduleModel !== null
                                      && hour.studentCourseScheduleModel.isCourseCancelled
    readonly property bool submitted: hour !== null && hour.attendanceSubmitted
    readonly property bool shown: hour !== null
        && (hour.courseHour !== null && !hour.hasError || hour.nonDeletedChilds || submitted)
    readonly property color ownColor: hour === null ? stylesheet.surface
        : hour.colorValid ? stylesheet.hourColor(hour.color)
        : hour.courseColor && hour.courseColor.colorValid ? stylesheet.hourColor(hour.courseColor.color)
        : stylesheet.surface
    readonly property color baseColor: copyTarget ? stylesheet.copyTarget : ownColor
    readonly property color textColor: copyTarget ? stylesheet.lightText
        : hasError ? stylesheet.text : stylesheet.textOn(ownColor)
    readonly property int infoCount: infos.count
    readonly property int gap: compact ? stylesheet.px(3) : stylesheet.marginSmall
    // The hub keeps the hours that were chosen as copy targets, so the choice survives a change of day.
    readonly property var copyInfo: appData.copyInfo
    onCopyInfoChanged: copyTarget = appData.isCopyTarget(hour)
    onHourChanged: copyTarget = appData.isCopyTarget(hour)

    visible: shown
    height: shown ? implicitHeight : 0
    implicitHeight: Math.max(Math.max(headBottom, infoCount > 0 ? infos.y + infos.height : 0) + padding,
                             minimumHeight) + gap
    opacity: cancelled ? 0.5 : 1

    readonly property int padding: compact ? stylesheet.px(6) : stylesheet.px(11)
    readonly property real titleBottom: padding + (title.text !== "" ? title.height : 0)
    readonly property real headBottom: Math.max(titleBottom, padding + left.height, absents.y + absents.height)
    // A column of the week is too narrow to show the infos beside the times.
    readonly property bool infosBelowTimes: compact && left.showsTimes

    // Tells ListKeys which lesson this is, also after a download changed its room.
    function identity() {
        return hour ? [hour.start.getTime(), hour.course ? hour.course.id : 0].join() : "";
    }
    function activate() {
        if (!agenda.takesChoices || appData.IsReadOnly())
            return;
        if (appData.copyInfo === null) {
            customDialog.show({source: "HourEditorDialog.qml", hour: hour});
            return;
        }
        copyTarget = !copyTarget;
        if (copyTarget)
            appData.addCopyTarget(hour);
        else
            appData.removeCopyTarget(hour);
    }

    // Makes the subject bold, so that it stands out from the teacher, the classes and the rooms behind it.
    function styledTitle(text) {
        const details = text.lastIndexOf(" (");
        return text === "" ? "" : "<b>" + appData.escapeHtml(details < 0 ? text : text.substring(0, details)) + "</b>"
                                  + appData.escapeHtml(details < 0 ? "" : text.substring(details));
    }

    Accessible.role: Accessible.Button
    Accessible.name: hour ? hour.displayText : ""
    Keys.onReturnPressed: activate()
    Keys.onEnterPressed: activate()
    Keys.onSpacePressed: activate()

    Rectangle {
        width: parent.width
        height: parent.height - view.gap + view.stretch
        radius: stylesheet.radius
        color: view.baseColor
        gradient: view.hasError && !view.copyTarget ? stylesheet.errorGradient : null
        border.width: view.activeFocus ? stylesheet.focusWidth : stylesheet.borderWidth
        border.color: view.activeFocus ? stylesheet.focusColor
            : mouse.containsMouse ? stylesheet.inputBorder
            : view.ownColor === stylesheet.surface || view.hasError ? stylesheet.border : Qt.darker(view.ownColor, 1.1)
    }
    TapArea {
        id: mouse

        width: parent.width
        height: parent.height + view.stretch
        tapsOnly: view.copyInfo !== null
        hoverEnabled: true
        onClicked: {
            // The press may have begun before a working message came up, which keeps the keyboard.
            if (!dialogOpen)
                view.forceActiveFocus(Qt.MouseFocusReason);
            view.activate();
            ignoreSecondHalf();
        }
    }

    HourTimes {
        id: left

        x: view.padding
        y: view.padding
        hour: view.hour
        compact: view.compact
        onOneLine: view.compact && custom && title.text === ""
        color: view.textColor
    }
    Loader {
        id: absents

        // Beside or below a lesson's number the icon takes no width from the title, which a week's column can't spare.
        readonly property bool byNumber: view.compact && !left.custom
        readonly property int size: !active ? 0 : stylesheet.px(view.compact ? 14 : 18)

        active: view.submitted && view.titleVisible
        // A week has so many icons that they come a moment after its texts. Their place is kept, so that nothing moves.
        asynchronous: view.compact && !agenda.replacing
        x: !byNumber ? view.width - width - view.padding
            : left.showsTimes ? left.x + left.width - width : left.x - stylesheet.px(3)
        y: view.padding + (byNumber && !left.showsTimes ? left.height : 0)
        width: size
        height: size
        sourceComponent: IconZenta {
            name: "Absents"
            size: absents.size
            color: view.textColor
        }
    }
    TextZenta {
        id: title

        x: left.x + left.width + view.padding
        y: view.padding
        width: view.width - x - view.padding - (absents.active && !absents.byNumber ? stylesheet.iconSize : 0)
        text: view.hour && view.titleVisible ? view.styledTitle(view.hour.displayText) : ""
        textFormat: Text.StyledText
        color: view.hour && view.hour.isCourseWithoutHour && view.ownColor === stylesheet.surface && !view.copyTarget
            ? stylesheet.textSecondary : view.textColor
        font.pixelSize: view.compact ? stylesheet.fontPixelSizeDense : stylesheet.fontPixelSize
        font.strikeout: view.hasError
        wrapMode: Text.Wrap
    }
    HourInfos {
        id: infos

        x: view.infosBelowTimes ? view.padding : title.x
        y: view.infosBelowTimes ? view.headBottom + spacing : view.titleBottom + (title.text !== "" ? spacing : 0)
        width: view.width - x - view.padding
        hour: view.hour
        filter: view.filter
        compact: view.compact
        color: view.textColor
    }
}
