import QtQuick 2.15
import "CourseNames.js" as CourseNames

// Lets the user choose a course from the argument `courses`. With `withOwn` the user's own agenda is offered as well;
// the listener gets null for that choice.
ChoiceList {
    title: qsTr("Kies een cursus") + appData.retranslateString

    function fill(args) {
        const own = args.withOwn ? [{text: qsTr("Eigen agenda"), value: null}] : [];
        entries = own.concat(args.courses.map(course => ({text: CourseNames.nameOf(course), value: course})));
    }
}
