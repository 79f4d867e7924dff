import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// An info within an hour: its read mark, a stripe in its category's colour, its text.
Item {
    id: line

    property CInfo info: null
    property bool compact: false
    property color color

    readonly property int options: appData.dayConfiguration.options

    height: label.height

    // Returns whom the info is for, or who made it, in brackets; empty when that is plain from the hour.
    function people() {
        if (info.target.isNull || info.target.isCourse || (info.category && info.category.isActivity))
            return "";
        const ofCreator = info.course && info.course.teacher && info.course.teacher === info.creator.teacher;
        const names = info.shouldShowTargets ? info.targetNames : ofCreator ? "" : info.creator.name;
        // Parents have no name here.
        return names === "" ? "" : "(" + (names.length > 100 ? names.substring(0, 97) + "..." : names) + ") ";
    }
    function prefix() {
        const withCategory = info.category && (options & CDayConfiguration.O_ShowCategoryName);
        return (withCategory ? info.category.name + ": " : "") + people();
    }

    Rectangle {
        id: stripe

        readonly property bool colored: line.info !== null && line.info.category !== null
            && line.info.category.colorValid

        y: 1
        width: stylesheet.px(3)
        height: parent.height - 2
        radius: width / 2
        color: colored ? stylesheet.markColor(line.info.category.color) : line.color
        opacity: colored ? 1 : 0.25
    }
    Loader {
        id: mark

        x: stripe.width + stylesheet.px(line.compact ? 4 : 8)
        y: stylesheet.px(1)
        active: line.info !== null && (line.info.read || line.info.readEditable)
        asynchronous: line.compact && !agenda.replacing
        sourceComponent: ReadMark {
            // In the week the mark is too small for a finger, so there it can't be pressed.
            enabled: !line.compact
            info: line.info
            size: line.compact ? stylesheet.px(13) : stylesheet.iconSizeSmall
            // The area that reacts to a press must not reach into the next line.
            pressHeight: size + stylesheet.marginSmall
            color: line.color
        }
    }
    TextZenta {
        id: label

        readonly property bool styled: line.info !== null && line.info.hasHTML

        x: mark.x + (mark.active ? stylesheet.px(line.compact ? 16 : 22) : 0)
        width: parent.width - x
        text: line.info === null ? ""
            : line.info.hasHTML ? appData.escapeHtml(line.prefix()) + line.info.textHTML
            : line.prefix() + line.info.text
        textFormat: styled ? Text.StyledText : Text.PlainText
        color: line.color
        linkColor: line.color
        opacity: line.info !== null && line.info.read ? 0.8 : 1
        font.pixelSize: line.compact ? stylesheet.fontPixelSizeDense : stylesheet.fontPixelSize
        wrapMode: Text.Wrap
        // Qt adds no "…" to a styled text that it cuts at the end of a line, so that text gets one below.
        elide: styled ? Text.ElideNone : Text.ElideRight
        maximumLineCount: appData.dayConfiguration.maxPreviewLines
        onLinkActivated: openLink(link)
    }
    Loader {
        active: label.styled && label.truncated
        anchors.bottom: label.bottom
        sourceComponent: TextZenta {
            text: "…"
            color: line.color
            opacity: label.opacity
            font: label.font
            Component.onCompleted: label.forceLayout()

            // The lines come one after the other, so this ends up behind the last one.
            Connections {
                target: label
                function onLineLaidOut(line) { x = label.x + line.implicitWidth; }
            }
        }
    }
}
