import QtQuick 2.15
import Zenta 1.0
import Gallery 1.0

// Draws a dot in a calendar cell for each info of that day. When there are many, the dots get smaller and take more
// rows; those that still don't fit are left out.
Item {
    id: marks

    property int courseID: CInfoModelForDay.CourseIDNull
    readonly property var grid: gridFor(Math.max(1, dots.count))

    function gridFor(count) {
        let grid = null;
        for (const [size, gap] of [[5, 2], [4, 1], [3, 1]]) {
            grid = gridOf(Math.max(1, stylesheet.px(size)), stylesheet.px(gap), count);
            if (grid.shown === count)
                break;
        }
        return grid;
    }
    function gridOf(size, gap, count) {
        const pitch = size + gap;
        const mostColumns = Math.max(1, Math.floor((width + gap) / pitch));
        const rows = Math.max(1, Math.min(Math.ceil(count / mostColumns), Math.floor((height + gap) / pitch)));
        const columns = Math.min(mostColumns, Math.ceil(count / rows));
        return {
            size: size,
            pitch: pitch,
            columns: columns,
            shown: Math.min(count, rows * columns),
            left: Math.round((width + gap - columns * pitch) / 2),
            top: Math.min(stylesheet.px(2), height + gap - rows * pitch)
        };
    }

    Repeater {
        id: dots

        model: CInfoModelForDay {
            date: marks.parent.date
            courseID: marks.courseID
        }

        Rectangle {
            visible: index < marks.grid.shown
            x: marks.grid.left + index % marks.grid.columns * marks.grid.pitch
            y: marks.grid.top + Math.floor(index / marks.grid.columns) * marks.grid.pitch
            width: marks.grid.size
            height: width
            radius: width / 2
            color: modelData.category && modelData.category.colorValid
                ? stylesheet.markColor(modelData.category.color) : stylesheet.text
        }
    }
}
