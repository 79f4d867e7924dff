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

    height: visible ? Math.max(text.height, mark.visible ? mark.height : 0) : 0

    // Whom it is for or who made it, where that isn't plain from the hour.
    function people() {
        if (info.target.isNull || info.target.isCourse || (info.category && info.category.isActivity))
            return "";
        if (info.shouldShowTargets) {
            const names = info.targetNames;
            return "(" + (names.length > 100 ? names.substring(0, 97) + "..." : names) + ") ";
        }
        const ofCreator = info.course && info.course.teacher && info.course.teacher === info.creator.teacher;
        return ofCreator ? "" : "(" + info.creator.name + ") ";
    }
    function prefix() {
        const withCategory = info.category && (options & CDayConfiguration.O_ShowCategoryName);
        return (withCategory ? info.category.name + ": " : "") + people();
    }

    Rectangle {
        id: stripe

        visible: line.info !== null && line.info.category !== null && line.info.category.colorValid
        y: 2
        width: visible ? stylesheet.px(3) : 0
        height: parent.height - 4
        radius: width / 2
        color: visible ? line.info.category.color : "transparent"
    }
    ReadMark {
        id: mark

        x: stripe.width + (stripe.width > 0 ? stylesheet.marginSmall : 0)
        // Too small for a finger in the week, where it only tells.
        enabled: !line.compact
        visible: line.info !== null && (line.info.read || !line.compact && line.info.readEditable)
        info: line.info
        size: line.compact ? stylesheet.px(12) : stylesheet.iconSizeSmall
        color: line.color
    }
    TextZenta {
        id: text

        x: mark.x + (mark.visible ? mark.width + stylesheet.marginSmall : 0)
        width: parent.width - x
        text: line.info === null ? ""
            : line.info.hasHTML ? appData.escapeHtml(line.prefix()) + line.info.textHTML : line.prefix() + line.info.text
        textFormat: line.info !== null && line.info.hasHTML ? Text.StyledText : Text.PlainText
        color: line.color
        linkColor: line.color
        opacity: line.info !== null && line.info.read ? 0.75 : 1
        font.pixelSize: line.compact ? stylesheet.fontPixelSizeSmall : stylesheet.fontPixelSize
        wrapMode: Text.Wrap
        elide: Text.ElideRight
        maximumLineCount: appData.dayConfiguration.maxPreviewLines
        onLinkActivated: openLink(link)
    }
}
