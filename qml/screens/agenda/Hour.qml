import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// One hour with its infos, in every list of hours. `compact` is the form of the
// week: smaller type, no times, and nothing to press but the hour itself.
FocusScope {
    id: view

    property CHour hour: null
    property var filter: null
    property bool compact: false
    property bool titleVisible: true
    property bool forceShown: true
    property bool copyTarget: false
    // Room below that the hour may take without pushing its neighbours down.
    property real stretch: 0

    readonly property bool cancelled: hour !== null && hour.studentCourseScheduleModel !== null
                                      && hour.studentCourseScheduleModel.isCourseCancelled
    // Reading the model makes it, students and all: in the week only an hour that has
    // nothing else to show itself for asks for it.
    readonly property bool submitted: hour !== null && !(compact && hour.courseHour !== null)
                                      && hour.absentModel !== null && hour.absentModel.isSubmitted
    readonly property bool shown: forceShown && hour !== null
        && ((hour.courseHour !== null && !hour.hasError) || hour.nonDeletedChilds || submitted)
    readonly property color ownColor: hour === null ? stylesheet.surface
        : hour.colorValid ? stylesheet.hourColor(hour.color)
        : hour.courseColor && hour.courseColor.colorValid ? stylesheet.hourColor(hour.courseColor.color) : stylesheet.surface
    readonly property color baseColor: copyTarget ? stylesheet.copyTarget : ownColor
    readonly property color textColor: copyTarget ? "white" : hour && hour.hasError ? stylesheet.text : stylesheet.textOn(ownColor)
    readonly property int infoCount: infos.count
    readonly property int gap: compact ? 2 : stylesheet.marginSmall
    // The copy is over, or another one has begun: no hour is chosen for it yet.
    readonly property var copyInfo: appData.copyInfo
    onCopyInfoChanged: copyTarget = false

    visible: shown
    height: shown ? implicitHeight : 0
    implicitHeight: Math.max(content.height + 2 * padding, left.height + 2 * padding, minimumHeight) + gap
    activeFocusOnTab: true
    opacity: cancelled ? 0.5 : 1

    readonly property int padding: compact ? stylesheet.marginSmall : stylesheet.margin
    readonly property int minimumHeight: compact ? stylesheet.rowHeight : stylesheet.minimumButtonSize

    function activate() {
        if (appData.IsReadOnly())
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

    Accessible.role: Accessible.Button
    Accessible.name: hour ? hour.displayText : ""
    Keys.onReturnPressed: activate()
    Keys.onEnterPressed: activate()
    Keys.onSpacePressed: activate()
    Keys.onDownPressed: nextItemInFocusChain(true).forceActiveFocus(Qt.TabFocusReason)
    Keys.onUpPressed: nextItemInFocusChain(false).forceActiveFocus(Qt.BacktabFocusReason)

    Rectangle {
        width: parent.width
        height: parent.height - view.gap + view.stretch
        radius: stylesheet.radius
        color: view.baseColor
        gradient: view.hour && view.hour.hasError && !view.copyTarget ? stylesheet.errorGradient : null
        border.width: view.activeFocus ? stylesheet.focusWidth : stylesheet.borderWidth
        border.color: view.activeFocus ? stylesheet.focusColor
            : mouse.containsMouse ? stylesheet.inputBorder
            : view.ownColor === stylesheet.surface ? stylesheet.border : Qt.darker(view.ownColor, 1.12)
    }
    MouseArea {
        id: mouse

        width: parent.width
        height: parent.height + view.stretch
        hoverEnabled: true
        onClicked: {
            view.forceActiveFocus(Qt.MouseFocusReason);
            view.activate();
        }
    }

    HourTimes {
        id: left

        x: view.padding
        y: view.padding
        hour: view.hour
        compact: view.compact
        color: view.textColor
    }
    Column {
        id: content

        x: left.x + left.width + (left.width > 0 ? view.padding : 0)
        y: view.padding
        width: view.width - x - view.padding
        spacing: view.compact ? 1 : stylesheet.marginSmall

        Item {
            width: parent.width
            height: visible ? title.height : 0
            visible: view.titleVisible && (title.text !== "" || absents.visible)

            IconZenta {
                id: absents

                visible: !view.compact && view.submitted
                name: visible ? "Absents" : ""
                size: stylesheet.iconSizeSmall
                color: view.textColor
                y: (title.height - height) / 2
            }
            TextZenta {
                id: title

                x: absents.visible ? absents.width + stylesheet.marginSmall : 0
                width: parent.width - x
                text: view.hour ? view.hour.displayText : ""
                color: view.hour && view.hour.isCourseWithoutHour && view.ownColor === stylesheet.surface && !view.copyTarget
                    ? stylesheet.textSecondary : view.textColor
                font.weight: Font.DemiBold
                font.pixelSize: view.compact ? stylesheet.fontPixelSizeSmall : stylesheet.fontPixelSize
                wrapMode: Text.Wrap
                maximumLineCount: 2
                elide: Text.ElideRight
            }
        }
        HourInfos {
            id: infos

            width: parent.width
            hour: view.hour
            filter: view.filter
            compact: view.compact
            color: view.textColor
        }
    }
}
