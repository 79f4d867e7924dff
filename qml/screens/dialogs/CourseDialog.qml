import QtQuick 2.15
import "CourseNames.js" as CourseNames

// Arguments: `courses`, and `withOwn` to offer the own agenda as well, which is
// answered with null.
ChoiceList {
    title: qsTr("Kies een cursus") + appData.retranslateString

    function fill(args) {
        const own = args.withOwn ? [{text: qsTr("Eigen agenda"), value: null}] : [];
        entries = own.concat(args.courses.map(course => ({text: CourseNames.nameOf(course), value: course})));
    }
}
