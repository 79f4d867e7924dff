import QtQuick 2.15

// Arguments: `courses`, and `withOwn` to offer the own agenda as well, which is
// answered with null.
ChoiceList {
    title: qsTr("Kies een cursus") + appData.retranslateString

    function fill(args) {
        const own = args.withOwn ? [{text: qsTr("Eigen agenda"), value: null}] : [];
        entries = own.concat(args.courses.map(course => ({text: courseName(course), value: course})));
    }
    function courseName(course) {
        const subject = course.subject ? course.subject.name : "";
        return course.classNames === "" ? subject : subject + " (" + course.classNames + ")";
    }
}
